#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace engine {

/// The app's small settings: a flat map from a text to a whole number, a fraction or a text, kept in one file. A value
/// set is visible at once, and on disk after `Save`, at normal exit and while the app is paused.
class Preferences {
public:
    /// A file that can't be read is set aside under the same name with ".damaged" and the store starts empty.
    explicit Preferences(const std::string& path);
    Preferences(const Preferences&) = delete;
    ~Preferences();

    void SetInt(std::string_view key, int32_t value);
    void SetFloat(std::string_view key, float value);
    void SetText(std::string_view key, std::string_view value);

    /// The fallback answers for an absent key and for a value of another type.
    int32_t GetInt(std::string_view key, int32_t fallback = 0) const;
    float GetFloat(std::string_view key, float fallback = 0) const;
    std::string GetText(std::string_view key, std::string_view fallback = {}) const;

    bool Has(std::string_view key) const;
    void Delete(std::string_view key);
    void DeleteAll();
    std::vector<std::string> Keys() const;

    /// False, with a line in the error log, when the disk refuses: the file keeps what it had and the next save tries
    /// again.
    bool Save();

private:
    using Value = std::variant<int32_t, float, std::string>;

    void Set(std::string_view key, Value value);
    template <class T>
    const T* Find(std::string_view key) const;
    void Load();

    std::string path_;
    std::map<std::string, Value, std::less<>> values_;
    bool isChanged_ = false;
};

}
