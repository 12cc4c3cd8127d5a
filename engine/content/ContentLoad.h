#pragma once

#include <string>

#include "engine/content/ContentOperation.h"
#include "engine/crypto/Bytes.h"
#include "engine/data/JsonType.h"
#include "engine/picture/Picture.h"

namespace engine {

/// An asset that is being loaded. It stays loaded as long as somebody holds this.
class ContentAsset : public ContentOperation {
public:
    /// Takes the content of its file; throws when that is damaged.
    virtual void Read(const std::function<std::string()>& file) = 0;
};

/// As text, Bytes, Bitmap, Json or a record.
template <class T>
class ContentLoad : public ContentAsset {
public:
    T asset{};

    void Read(const std::function<std::string()>& file) override {
        std::string bytes = file();
        if constexpr (std::is_same_v<T, std::string>)
            asset = std::move(bytes);
        else if constexpr (std::is_same_v<T, Bytes>)
            asset.assign(bytes.begin(), bytes.end());
        else if constexpr (std::is_same_v<T, Bitmap>)
            asset = DecodePicture(ByteView(bytes));
        else if constexpr (std::is_same_v<T, Json>)
            asset = Json::Parse(bytes);
        else
            asset = FromJson<T>(bytes);
    }
};

/// A template: its files are on the device, ready for instances.
template <>
class ContentLoad<void> : public ContentAsset {
public:
    void Read(const std::function<std::string()>&) override {}
};

}
