#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/scene/SceneObject.h"

namespace engine {

/// Objects that code asks for by address. A template is a function that builds one, with its children, components
/// and their fields.
class Templates {
public:
    using Builder = std::function<Ref<SceneObject>()>;

    /// A later one under the same address takes its place.
    static void Register(std::string address, Builder builder);
    static bool Has(std::string_view address);
};

/// A new object from a template, empty when there is none. `init` may place and fill it before its hooks run, which
/// they do inside this call when it is active.
Ref<SceneObject> Instantiate(std::string_view address, Ref<SceneObject> parent = {},
                             const std::function<void(SceneObject&)>& init = nullptr);

}
