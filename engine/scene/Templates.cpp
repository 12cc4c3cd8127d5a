/*
 * Keeps builder functions by address and runs them on request. Instantiate wraps the builder, the
 * move to the parent and `init` in one Build of the world, so hooks find the object placed and
 * filled.
 */
#include "engine/scene/Templates.h"

#include <map>

#include "engine/app/App.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

Global<std::map<std::string, Templates::Builder, std::less<>>> templates;

}

void Templates::Register(std::string address, Builder builder) {
    (*templates)[std::move(address)] = std::move(builder);
}

bool Templates::Has(std::string_view address) { return templates->find(address) != templates->end(); }

Ref<SceneObject> Instantiate(std::string_view address, Ref<SceneObject> parent,
                             const std::function<void(SceneObject&)>& init) {
    auto found = templates->find(address);
    if (found == templates->end()) {
        LogError("there is no template {}", address);
        return {};
    }
    Ref<SceneObject> object;
    App::Current().Scene().Build([&] {
        object = found->second();
        // A builder may answer nothing; then parent and `init` are skipped and the caller gets an
        // empty reference.
        if (!object) return;
        if (parent) object->SetParent(parent);
        if (init) init(*object);
    });
    return object;
}

}
