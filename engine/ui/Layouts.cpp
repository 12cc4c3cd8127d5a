#include "engine/ui/Layouts.h"

#include <algorithm>

#include "engine/app/App.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutController.h"

namespace engine {

namespace {

/// One layout can change what another depends on; those that never agree are left after so many rounds.
constexpr int MostRounds = 8;

/// Levels below `top`, or below the scene when there is none; -1 for what lies elsewhere.
int DepthBelow(const SceneObject* top, const SceneObject& object) {
    int depth = 0;
    for (const SceneObject* above = &object; above != top; above = above->ParentObject(), ++depth)
        if (!above) return -1;
    return depth;
}

}

Layouts::Layouts() {
    App::Current().EachFrame(Phase::Input, [this] { FitCanvases(); });
    App::Current().EachFrame(Phase::Layout, [this] { Update(); });
}

void Layouts::Join(Canvas& canvas) { canvases_.push_back(&canvas); }
void Layouts::Join(LayoutController& controller) { controllers_.push_back(&controller); }

void Layouts::Update() {
    FitCanvases();
    RebuildMarked();
    Arrange(nullptr);
}

void Layouts::FitCanvases() {
    std::erase_if(canvases_, [](const auto& canvas) { return !canvas || !canvas->ActiveAndEnabled(); });
    for (size_t i = 0; i < canvases_.size(); ++i) canvases_[i]->FitScreen();
}

void Layouts::RebuildMarked() {
    for (auto& rect : std::exchange(marked_, {})) {
        if (!rect) continue;
        ++rect->rebuilds_;
        Forget(rect->Owner());
    }
}

void Layouts::Rebuild(Rect& rect) {
    ++rect.rebuilds_;
    Forget(rect.Owner());
    Arrange(&rect.Owner());
}

void Layouts::Forget(const SceneObject& top) {
    for (LayoutController* controller : Controllers(&top)) controller->Forget();
}

/// Widths come first because the height of a text or grid depends on them.
void Layouts::Arrange(const SceneObject* top) {
    auto controllers = Controllers(top);
    bool changed = true;
    for (int round = 0; changed && round < MostRounds; ++round) {
        changed = false;
        for (int axis : {0, 1})
            for (LayoutController* controller : controllers) changed |= controller->Arrange(axis);
    }
}

std::vector<LayoutController*> Layouts::Controllers(const SceneObject* top) {
    std::erase_if(controllers_, [](const auto& controller) { return !controller || !controller->ActiveAndEnabled(); });

    struct Entry {
        int depth;
        int rank;
        LayoutController* controller;
        auto operator<=>(const Entry&) const = default;
    };
    std::vector<Entry> entries;
    entries.reserve(controllers_.size());
    for (auto& controller : controllers_)
        if (int depth = DepthBelow(top, controller->Owner()); depth >= 0)
            entries.push_back({depth, controller->Rank(), controller.Get()});
    std::sort(entries.begin(), entries.end());
    // One that was switched off and on joined twice.
    entries.erase(std::unique(entries.begin(), entries.end()), entries.end());

    std::vector<LayoutController*> sorted;
    sorted.reserve(entries.size());
    for (const Entry& entry : entries) sorted.push_back(entry.controller);
    return sorted;
}

}
