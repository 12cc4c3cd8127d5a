#pragma once

#include <string>

#include "engine/physics/BoxCollider.h"
#include "game/Namespaces.h"
#include "game/character/ItemViewModel.h"

namespace character {

/// One thing in a carousel. A kind that can be tapped is an `ITapped` too, and raises `OnTapped`.
class CarouselItem : public Component {
public:
    /// With its display name.
    Event<const std::string&> OnTapped;
    /// For kinds that are set up only once.
    bool initialized = false;
    Ref<BoxCollider> boxCollider;

    Vec3 LocalPosition() const { return Place().LocalPosition(); }
    void SetLocalPosition(Vec3 position) { Place().SetLocalPosition(position); }

    /// By which the carousel finds it.
    virtual std::string GetDisplayName() const = 0;
    virtual void Initialize(const std::shared_ptr<ItemViewModel>& viewModel) = 0;
    /// It has come into view.
    virtual void Highlight([[maybe_unused]] bool playAnimation, [[maybe_unused]] bool initialSnap) {}
    /// Another one has come to the front.
    virtual void Pause() {}
    virtual void Activate() = 0;
    virtual void SetActive() = 0;
    virtual void Deactivate() = 0;
};

}
