#pragma once

#include "engine/content/ContentReference.h"
#include "game/Namespaces.h"

namespace core {

/// Remembers from which content its object was made, and tells when the object is destroyed.
class ContentIdentifier : public Component {
public:
    ContentReference<> AssetReference;
    Event<const ContentReference<>&, SceneObject&> Destroyed;

    void OnDestroyed() override { Destroyed(AssetReference, Owner()); }
};

}
