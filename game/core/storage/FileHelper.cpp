/*
 * Maps a folder and a file name to one path in the app's data folder and passes the work to
 * Data(). The text methods are the private base of the header's templates, which add the JSON on
 * top. Pictures are encoded as PNG and then take the same way as other bytes.
 */
#include "game/core/storage/FileHelper.h"

#include "engine/device/Device.h"
#include "engine/picture/Png.h"
#include "engine/render/Texture.h"
#include "engine/storage/DataFolder.h"

namespace core {

namespace {

// Builds the path relative to the data folder, for example "pictures/me.png" from "pictures" and
// "me.png". Every method here uses it, so what one writes the others find under the same two
// names.
std::string Name(std::string_view folder, std::string_view file) { return fmt::format("{}/{}", folder, file); }

}

bool FileHelper::HasFile(std::string_view folder, std::string_view file) {
    if (Data().HasFile(Name(folder, file))) return true;
    // Asked only after the file wasn't found, to log whether just the file is missing or the whole
    // folder.
    if (Data().HasFolder(folder))
        CustomLogger::Log("File does not exist " + Name(folder, file));
    else
        LogLine("Directory does not exist {}/{}", Data().Path(), folder);
    return false;
}

// A missing file gives nullopt, which ReadTextFile passes on without trying to parse anything.
std::optional<std::string> FileHelper::ReadText(std::string_view folder, std::string_view file) {
    return Data().ReadText(Name(folder, file));
}

void FileHelper::WriteText(std::string_view text, std::string_view folder, std::string_view file) {
    Data().Write(Name(folder, file), text);
}

std::optional<std::vector<uint8_t>> FileHelper::ReadByteFile(std::string_view folder, std::string_view file) {
    return Data().ReadBytes(Name(folder, file));
}

void FileHelper::WriteByteFile(std::span<const uint8_t> bytes, std::string_view folder, std::string_view file) {
    Data().Write(Name(folder, file), bytes);
}

// Takes the pixels through Read and encodes them in memory, so the file is written in one call
// with the finished PNG.
void FileHelper::SaveTextureAsPNG(const Texture& texture, std::string_view folder, std::string_view file) {
    WriteByteFile(EncodePng(texture.Read()), folder, file);
}

void FileHelper::DeleteFile(std::string_view folder, std::string_view file) { Data().Delete(Name(folder, file)); }

}
