/*
 * Keeps the table of registered scenes and of those now open, and swaps them at the end of a
 * frame. Load finds a scene and queues the work; then Replace first closes all that is open, and
 * both modes fill the new scene under a fresh id, raise Loaded and complete the operation. The id
 * ties a scene's objects to its entry in the open list, so that Close can destroy them together.
 */
#include "engine/scene/Scenes.h"

#include <vector>

#include "engine/app/App.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

struct Known {
    Scenes::Scene scene;
    std::function<void()> fill;
};

struct Open {
    Scenes::Scene scene;
    int id;
};

struct SceneTable {
    // Shared, so a queued load keeps its scene even if Register replaces the entry before the
    // frame ends.
    std::vector<std::shared_ptr<Known>> known;
    std::vector<Open> open;
    Scenes::Scene active;
    int lastId = 1;
};

Global<SceneTable> table;

std::shared_ptr<Known> FindScene(const std::function<bool(const Scenes::Scene&)>& wanted) {
    for (auto& known : table->known)
        if (wanted(known->scene)) return known;
    return nullptr;
}

void Close(const Open& open) {
    App::Current().Scene().DestroyScene(open.id);
    (*Scenes::Unloaded)(open.scene);
}

void CloseAll() {
    World& world = App::Current().Scene();
    // The list is taken out whole, so handlers of Unloaded run with the table already cleared.
    auto open = std::exchange(table->open, {});
    world.DestroyScene(0);
    for (auto& scene : open) Close(scene);
}

void Fill(const Known& known, Scenes::Mode mode) {
    World& world = App::Current().Scene();
    // New objects belong to currentScene, so it changes only for the build when adding. From
    // lastId 1, a Replace gets id 2 and stays current; an Add then gets 3, and afterwards 2 is
    // current again.
    int previous = world.currentScene;
    int id = ++table->lastId;
    table->open.push_back({known.scene, id});
    // Set before the build, so the fill function already sees its own scene as the active one.
    if (mode == Scenes::Mode::Replace) table->active = known.scene;
    world.currentScene = id;
    world.Build(known.fill);
    if (mode == Scenes::Mode::Add) world.currentScene = previous;
    (*Scenes::Loaded)(known.scene);
}

std::shared_ptr<Operation> Start(std::shared_ptr<Known> known, std::string_view name, Scenes::Mode mode) {
    auto operation = std::make_shared<Operation>();
    if (!known) {
        LogError("there is no scene {}", name);
        operation->Fail(fmt::format("there is no scene {}", name));
        return operation;
    }
    App::Current().Scene().AtFrameEnd([known, operation, mode] {
        if (mode == Scenes::Mode::Replace) CloseAll();
        Fill(*known, mode);
        operation->Succeed();
    });
    return operation;
}

}

void Scenes::Register(std::string name, std::function<void()> fill, int index) {
    std::erase_if(table->known, [&](const auto& known) { return known->scene.name == name; });
    table->known.push_back(std::make_shared<Known>(Known{{std::move(name), index}, std::move(fill)}));
}

bool Scenes::Has(std::string_view name) {
    return FindScene([&](const Scene& scene) { return scene.name == name; }) != nullptr;
}

std::shared_ptr<Operation> Scenes::Load(std::string name, Mode mode) {
    return Start(FindScene([&](const Scene& scene) { return scene.name == name; }), name, mode);
}

std::shared_ptr<Operation> Scenes::Load(int index) {
    return Start(FindScene([&](const Scene& scene) { return scene.index == index; }), std::to_string(index),
                 Mode::Replace);
}

void Scenes::Unload(std::string name) {
    App::Current().Scene().AtFrameEnd([name = std::move(name)] {
        auto& open = table->open;
        auto found = std::find_if(open.begin(), open.end(), [&](const Open& one) { return one.scene.name == name; });
        if (found == open.end()) return;
        // Copied because erasing ends the life of the entry. If a scene was added twice, the one
        // opened first leaves.
        Open leaving = *found;
        open.erase(found);
        Close(leaving);
    });
}

const Scenes::Scene& Scenes::Active() { return table->active; }

}
