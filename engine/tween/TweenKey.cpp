#include "engine/tween/TweenKey.h"

#include "engine/ui/Rect.h"

namespace engine {

void TweenKey::Take(const Object* object) {
    if (auto* rect = dynamic_cast<const Rect*>(object)) object = &rect->Owner();
    object_ = const_cast<Object*>(object);
}

bool TweenKey::operator==(const TweenKey& other) const {
    if (!text_.empty() || !other.text_.empty()) return text_ == other.text_;
    if (asset_ || other.asset_) return asset_ == other.asset_;
    return object_.Id() != 0 && object_.Id() == other.object_.Id();
}

}
