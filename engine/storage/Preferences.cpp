/*
 * Keeps typed settings in a sorted map and mirrors them in one text file guarded by a CRC-32. The
 * constructor loads the file once, and the getters then answer from memory alone. Setters and
 * deletions touch only the map and raise `isChanged_`, without which `Save` writes nothing. `Load`
 * and `Save` share `FirstLine` and the record layout, so a change to one needs the same change in
 * the other.
 */
#include "engine/storage/Preferences.h"

#include <fmt/format.h>
#include <zlib.h>

#include <charconv>
#include <filesystem>

#include "engine/app/ErrorLog.h"
#include "engine/storage/DataFolder.h"
#include "engine/storage/StorageError.h"

namespace engine {

namespace {

/// The file: a line "preferences 1 <checksum of the rest>"; then for each value a line "<type> <length of the key>
/// <length of the value>" and a line with the two side by side.
constexpr std::string_view title = "preferences 1 ";

// The length is the same for any rest: 14 characters of title, 8 hex digits and a line break make
// 23. `Load` relies on this to find where the line ends.
std::string FirstLine(std::string_view rest) {
    return fmt::format("{}{:08x}\n", title, crc32_z(0, reinterpret_cast<const Bytef*>(rest.data()), rest.size()));
}

/// Cuts a piece and the character behind it off the text.
std::string_view Take(std::string_view& text, size_t length) {
    // Requiring one more character than the piece also catches a failed `find`: its `npos` is
    // larger than any size, so a missing separator ends here as damage.
    if (length >= text.size()) throw StorageError("it is damaged");
    std::string_view piece = text.substr(0, length);
    text.remove_prefix(length + 1);
    return piece;
}

template <class T>
T Number(std::string_view text) {
    T value{};
    if (std::from_chars(text.data(), text.data() + text.size(), value).ec != std::errc())
        throw StorageError("it is damaged");
    return value;
}

}

Preferences::Preferences(const std::string& path) : path_(std::filesystem::absolute(path)) {
    try {
        Load();
    } catch (const StorageError& error) {
        // `Load` may have stored some values before it met the damage. The rename reports through
        // `failure` instead of throwing, so the app starts even when the file can't be moved.
        values_.clear();
        std::error_code failure;
        std::filesystem::rename(path_, path_ + ".damaged", failure);
        LogError("The preferences start empty; {} was set aside: {}", path_, error.what());
    }
}

Preferences::~Preferences() { Save(); }

void Preferences::SetInt(std::string_view key, int32_t value) { Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) { Set(key, value); }
void Preferences::SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

void Preferences::Set(std::string_view key, Value value) {
    auto place = values_.find(key);
    // Setting the same value again causes no write. The comparison includes the type: a whole 1
    // replaced by a fraction 1 is a change.
    if (place != values_.end() && place->second == value) return;
    values_.insert_or_assign(std::string(key), std::move(value));
    isChanged_ = true;
}

template <class T>
const T* Preferences::Find(std::string_view key) const {
    auto place = values_.find(key);
    // `get_if` gives null for a value of another type, which the getters treat like an absent key.
    return place == values_.end() ? nullptr : std::get_if<T>(&place->second);
}

int32_t Preferences::GetInt(std::string_view key, int32_t fallback) const {
    const int32_t* value = Find<int32_t>(key);
    return value ? *value : fallback;
}

float Preferences::GetFloat(std::string_view key, float fallback) const {
    const float* value = Find<float>(key);
    return value ? *value : fallback;
}

std::string Preferences::GetText(std::string_view key, std::string_view fallback) const {
    const std::string* value = Find<std::string>(key);
    return value ? *value : std::string(fallback);
}

bool Preferences::Has(std::string_view key) const { return values_.contains(key); }

void Preferences::Delete(std::string_view key) {
    auto place = values_.find(key);
    if (place == values_.end()) return;
    values_.erase(place);
    isChanged_ = true;
}

void Preferences::DeleteAll() {
    // A deletion that has not been saved yet must stay marked, even when the map is already empty.
    isChanged_ = isChanged_ || !values_.empty();
    values_.clear();
}

std::vector<std::string> Preferences::Keys() const {
    std::vector<std::string> keys;
    for (const auto& [key, value] : values_) keys.push_back(key);
    return keys;
}

void Preferences::Load() {
    std::filesystem::path file = path_;
    std::optional<std::string> content = FolderReader(file.parent_path()).ReadText(file.filename().string());
    if (!content) return;
    std::string_view rest = *content;
    // Content shorter than 23 characters gives a shorter piece, which then fails the comparison
    // below.
    std::string_view firstLine = rest.substr(0, FirstLine({}).size());
    rest.remove_prefix(firstLine.size());
    if (firstLine != FirstLine(rest)) throw StorageError("it is damaged");
    while (!rest.empty()) {
        char type = Take(rest, 1)[0];
        // For "i 2 1", a line break and "xp7", the type is 'i', the key takes 2 bytes and the
        // value 1, so "xp" becomes 7. Because lengths decide, keys and texts may hold spaces and
        // line breaks.
        auto keyLength = Number<size_t>(Take(rest, rest.find(' ')));
        auto valueLength = Number<size_t>(Take(rest, rest.find('\n')));
        std::string_view both = Take(rest, keyLength + valueLength);
        std::string_view value = both.substr(keyLength);
        Value& place = values_[std::string(both.substr(0, keyLength))];
        if (type == 'i') place = Number<int32_t>(value);
        if (type == 'f') place = Number<float>(value);
        if (type == 't') place = std::string(value);
    }
}

bool Preferences::Save() {
    if (!isChanged_) return true;
    std::string content;
    for (const auto& [key, value] : values_) {
        std::string text = std::visit([](const auto& plain) { return fmt::format("{}", plain); }, value);
        // The letters follow the order of the types in `Value`; a reordered variant would write
        // wrong types. A float is printed with as many digits as it takes to read back the same
        // number.
        content += fmt::format("{} {} {}\n{}{}\n", "ift"[value.index()], key.size(), text.size(), key, text);
    }
    try {
        std::filesystem::path file = path_;
        DataFolder(file.parent_path()).Write(file.filename().string(), FirstLine(content) + content);
        // Cleared only once the write has returned, so a failed save is tried again by the next
        // one.
        isChanged_ = false;
    } catch (const StorageError& error) {
        LogError("The preferences were not saved: {}", error.what());
    }
    return !isChanged_;
}

}
