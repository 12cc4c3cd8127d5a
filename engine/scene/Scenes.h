#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/routine/Operation.h"

namespace engine {

/// The scenes of an app. A scene is a function that makes its objects. A new one takes the place of the old after the
/// current frame's code: the old objects are destroyed, `Unloaded` is raised, then the new objects wake up. Objects
/// marked with `KeepAcrossScenes` stay.
class Scenes {
public:
    struct Scene {
        std::string name;
        /// -1 for scenes that are only known by name.
        int index = -1;
    };
    enum class Mode { Replace, Add };

    static void Register(std::string name, std::function<void()> fill, int index = -1);
    static bool Has(std::string_view name);

    static std::shared_ptr<Operation> Load(std::string name, Mode mode = Mode::Replace);
    static std::shared_ptr<Operation> Load(int index);
    /// Takes an added scene away again.
    static void Unload(std::string name);

    /// The one that was loaded last in place of others.
    static const Scene& Active();

    static inline Global<Event<const Scene&>> Unloaded;
    static inline Global<Event<const Scene&>> Loaded;
};

}
