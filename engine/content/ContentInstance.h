#pragma once

#include <functional>
#include <string>

#include "engine/content/ContentOperation.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// An object that is being made from a template whose content may still have to arrive.
class ContentInstance : public ContentOperation {
public:
    using Init = std::function<void(SceneObject&)>;
    ContentInstance(std::string address, Ref<SceneObject> parent, Init init);

    /// Empty until it is made, and when it was destroyed since.
    Ref<SceneObject> Object() const { return object_; }

    /// Makes the object inside this call if all content is on the device. True when it is there.
    bool FinishNow();
    /// Destroys the object; one that is still to come will not.
    void Release();

private:
    friend class Content;
    void Make();

    std::string address_;
    Ref<SceneObject> parent_;
    Init init_;
    Ref<SceneObject> object_;
};

}
