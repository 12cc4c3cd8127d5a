#pragma once

#include <string>
#include <string_view>

#include "engine/data/JsonType.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"
#include "game/common/remoteconfig/StorageKey.h"

namespace core {

/// The app's small settings and records, by key. A value is visible at once; on disk it is after `Flush`, after a text
/// was saved and at normal exit. Secrets don't belong here.
///
///     ReaderWriter::SaveData(Constant::SOLD_NFT_IDS, ids);
///     auto ids = ReaderWriter::GetData<std::vector<std::string>>(Constant::SOLD_NFT_IDS);
class ReaderWriter {
public:
    static void SetInt(std::string_view key, int32_t value);
    static int32_t GetInt(std::string_view key, int32_t otherwise = 0);
    static void SetFloat(std::string_view key, float value);
    static float GetFloat(std::string_view key, float otherwise = 0);
    /// Kept as the whole number 1 or 0; a bool given to `SaveData` is kept as JSON text instead.
    static void SetBool(std::string_view key, bool value);
    static bool GetBool(std::string_view key, bool otherwise = false);

    /// Kept as it is, and saved at once.
    static void SaveData(std::string_view key, std::string_view text);
    /// Kept as JSON text.
    template <class T>
        requires(!std::is_convertible_v<const T&, std::string_view>)
    static void SaveData(std::string_view key, const T& value) {
        SetText(key, WriteJson(value));
    }

    /// None for a missing key; the other text when the key holds a number.
    static Text GetData(std::string_view key, std::string_view otherwise = {});
    /// T() for a missing key: ask for an optional or a shared_ptr when "none" matters. Throws JsonError.
    template <class T>
    static T GetData(std::string_view key) {
        return FromStored<T>(GetData(key).Str());
    }

    static bool HasData(std::string_view key);
    static void DeleteData(std::string_view key);
    static void DeleteAllThatBeginWith(std::string_view start);
    static void Flush();
    static void DeleteAll();
    /// What a log-out leaves: the analytics service goes on knowing the device.
    static void DeleteAllExceptStrellDeviceId();

    // A key that knows its form, asked for in the other one.
    static void SetInt(StoredJson, int32_t) = delete;
    static int32_t GetInt(StoredJson, int32_t = 0) = delete;
    static void SetBool(StoredJson, bool) = delete;
    static bool GetBool(StoredJson, bool = false) = delete;
    template <class T>
    static void SaveData(StoredNumber, const T&) = delete;
    static Text GetData(StoredNumber, std::string_view = {}) = delete;
    template <class T>
    static T GetData(StoredNumber) = delete;

private:
    static void SetText(std::string_view key, std::string_view text);
};

}
