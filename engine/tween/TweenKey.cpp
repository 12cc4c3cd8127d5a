/*
 * Reduces what a tween is found by to a text, an asset address or object references, and compares
 * two such keys.
 */
#include "engine/tween/TweenKey.h"

#include "engine/ui/Rect.h"

namespace engine {

void TweenKey::Take(const Object* object) {
    // A Rect is replaced by its owner, so both find the same tweens.
    if (auto* rect = dynamic_cast<const Rect*>(object)) object = &rect->Owner();
    object_ = const_cast<Object*>(object);
}

TweenKey::TweenKey(const Ref<SceneObject>& moved, const Ref<Component>& through) : object_(moved), through_(through) {}

bool TweenKey::operator==(const TweenKey& other) const {
    if (!text_.empty() || !other.text_.empty()) return text_ == other.text_;
    if (asset_ || other.asset_) return asset_ == other.asset_;
    // Id 0 means no object, so two empty keys don't match.
    auto same = [](const Ref<Object>& a, const Ref<Object>& b) { return a.Id() != 0 && a.Id() == b.Id(); };
    return same(object_, other.object_) || same(through_, other.object_) || same(object_, other.through_);
}

}
