#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/JsonType.h"

namespace engine {
class Texture;
}

namespace core {

/// Records, bytes and pictures in files of the app's data folder, in one folder for each feature. Throws when the disk
/// refuses; what isn't there reads as none.
class FileHelper {
public:
    /// Logs what is missing.
    static bool HasFile(std::string_view folder, std::string_view file);

    /// Throws JsonError for a file that holds no T.
    template <class T>
    static std::optional<T> ReadTextFile(std::string_view folder, std::string_view file) {
        std::optional<std::string> text = ReadText(folder, file);
        return text ? engine::FromStored<std::optional<T>>(*text) : std::nullopt;
    }
    template <class T>
    static void WriteTextFile(const T& value, std::string_view folder, std::string_view file) {
        WriteText(engine::WriteJson(value), folder, file);
    }

    static std::optional<std::vector<uint8_t>> ReadByteFile(std::string_view folder, std::string_view file);
    static void WriteByteFile(std::span<const uint8_t> bytes, std::string_view folder, std::string_view file);
    static void SaveTextureAsPNG(const engine::Texture& texture, std::string_view folder, std::string_view file);
    static void DeleteFile(std::string_view folder, std::string_view file);

private:
    static std::optional<std::string> ReadText(std::string_view folder, std::string_view file);
    static void WriteText(std::string_view text, std::string_view folder, std::string_view file);
};

}
