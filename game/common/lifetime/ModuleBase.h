#pragma once

#include <any>
#include <functional>
#include <vector>

#include "game/common/lifetime/ComponentSingleton.h"

namespace common {

/// What a module is opened with. Each says what it expects.
using ModuleArgs = std::vector<std::any>;

/// Base of the flows of a feature, which others open, close, load and unload in one way.
template <class T>
class ModuleBase : public PersistentComponentSingleton<T> {
public:
    virtual void ShowModule(const ModuleArgs& = {}) {}
    virtual void HideModule() {}
    /// Tells whether the module is ready to be shown.
    virtual void Load(std::function<void(bool)> OnComplete) {
        if (OnComplete) OnComplete(true);
    }
    virtual void Unload() {}
};

}
