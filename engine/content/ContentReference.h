#pragma once

#include <memory>
#include <string>

#include "engine/content/Content.h"
#include "engine/content/ContentLoad.h"

namespace engine {

/// Names a piece of content in a field of a component or record, and keeps it loaded once it is.
/// ContentReference<> names a template.
template <class T = void>
class ContentReference {
public:
    ContentReference() = default;
    ContentReference(std::string address) : address(std::move(address)) {}

    std::string address;

    explicit operator bool() const { return !address.empty(); }
    bool IsLoaded() const { return load_ && load_->Succeeded(); }
    /// Again after a failure; otherwise the same one until `Release`.
    std::shared_ptr<ContentLoad<T>> Load() {
        if (!load_ || load_->Result() == Operation::Status::Failed) load_ = Content::Load<T>(address);
        return load_;
    }
    void Release() { load_.reset(); }

    /// None while it isn't loaded.
    T* Asset() const
        requires(!std::is_void_v<T>)
    {
        return IsLoaded() ? &load_->asset : nullptr;
    }
    std::shared_ptr<ContentInstance> Instantiate(Ref<SceneObject> parent = {}, ContentInstance::Init init = nullptr)
        requires std::is_void_v<T>
    {
        return Content::Instantiate(address, parent, std::move(init));
    }

private:
    std::shared_ptr<ContentLoad<T>> load_;
};

/// In JSON the address.
template <class T>
struct JsonTypeOf<ContentReference<T>> {
    using Address = JsonTypeOf<std::string>;
    static void Read(void* value, const Json& json) {
        std::string address;
        Address::value.read(&address, json);
        *static_cast<ContentReference<T>*>(value) = address;
    }
    static void Write(const void* value, JsonWriter& writer, FieldOptions options) {
        Address::value.write(&static_cast<const ContentReference<T>*>(value)->address, writer, options);
    }
    static constexpr JsonType value{Read, Write};
};

}
