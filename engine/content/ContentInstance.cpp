#include "engine/content/ContentInstance.h"

#include "engine/content/Content.h"
#include "engine/scene/Templates.h"

namespace engine {

ContentInstance::ContentInstance(std::string address, Ref<SceneObject> parent, Init init)
    : address_(std::move(address)), parent_(parent), init_(std::move(init)) {}

bool ContentInstance::FinishNow() {
    if (!Done() && Content::IsOnDevice(address_)) Attempt([this] { Make(); });
    return static_cast<bool>(object_);
}

void ContentInstance::Release() {
    Destroy(object_);
    Fail("Released");
}

void ContentInstance::Make() {
    bool hadParent = parent_.Id() != 0;
    if (hadParent && !parent_) return Fail("The parent of " + address_ + " is gone");
    object_ = Instantiate(address_, parent_, init_);
    object_ ? Succeed() : Fail("There is no template " + address_);
}

}
