#pragma once

#include "game/fue/steps/LobbyStep.h"

namespace fue {

/// Base of the steps that lead from another screen towards the shop. They end when that screen closes.
class ShopEntryStep : public LobbyStep {
public:
    Ref<Rect> wayToShop;

protected:
    ShopEntryStep(const char* name, UiPage view) : LobbyStep(name, {.view = view, .hasTrigger = true}) {}

    /// The screen has closed.
    virtual Event<>& Closed() = 0;

    bool IsWanted() override;
    Ref<Rect> Target() override { return wayToShop; }
    void OnTargetTapped() override {}
    void OnShown() override {
        listeners_.push_back(Closed().Add([this] { Complete(); }));
    }
};

}
