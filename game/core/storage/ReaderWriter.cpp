/*
 * Gives the game one place to read and write its stored preferences, all through Prefs(). The
 * plain setters and deletions don't call Flush; SaveData and the log-out clearing do so
 * themselves. After the others the caller must call Flush if the change has to be saved right
 * away.
 */
#include "game/core/storage/ReaderWriter.h"

#include "engine/device/Device.h"
#include "engine/storage/Preferences.h"

namespace core {

void ReaderWriter::SetInt(std::string_view key, int32_t value) { Prefs().SetInt(key, value); }
int32_t ReaderWriter::GetInt(std::string_view key, int32_t otherwise) { return Prefs().GetInt(key, otherwise); }
void ReaderWriter::SetFloat(std::string_view key, float value) { Prefs().SetFloat(key, value); }
float ReaderWriter::GetFloat(std::string_view key, float otherwise) { return Prefs().GetFloat(key, otherwise); }
// Booleans are stored as the integers 1 and 0, so GetInt can read the same key.
void ReaderWriter::SetBool(std::string_view key, bool value) { SetInt(key, value); }
// Only 1 counts as true; any other stored number reads as false. The default goes the same way,
// true becoming 1.
bool ReaderWriter::GetBool(std::string_view key, bool otherwise) { return GetInt(key, otherwise) == 1; }

void ReaderWriter::SetText(std::string_view key, std::string_view text) { Prefs().SetText(key, text); }

// Writes and saves in one step, for values that must survive if the app ends right afterwards.
void ReaderWriter::SaveData(std::string_view key, std::string_view text) {
    SetText(key, text);
    Flush();
}

// A missing key gives Text::None().
Text ReaderWriter::GetData(std::string_view key, std::string_view otherwise) {
    return HasData(key) ? Text(Prefs().GetText(key, otherwise)) : Text::None();
}

bool ReaderWriter::HasData(std::string_view key) { return Prefs().Has(key); }
void ReaderWriter::DeleteData(std::string_view key) { Prefs().Delete(key); }
// Matches by the exact beginning, including upper and lower case. An empty start would match every
// key.
void ReaderWriter::DeleteAllThatBeginWith(std::string_view start) {
    for (const std::string& key : Prefs().Keys())
        if (key.starts_with(start)) DeleteData(key);
}
void ReaderWriter::Flush() { Prefs().Save(); }
void ReaderWriter::DeleteAll() { Prefs().DeleteAll(); }

// Clears the preferences but carries the device id across. It must be read before DeleteAll, which
// removes it with the rest.
void ReaderWriter::DeleteAllExceptStrellDeviceId() {
    constexpr std::string_view Key = "STRELL_DEVICE_ID_KEY";
    Text deviceId = GetData(Key);
    LogLine("Current device Id = {}", deviceId);
    DeleteAll();
    LogLine("Setting device Id = {}", deviceId);
    // Written back only if there was one, so that no empty id is left under the key.
    if (!deviceId.IsEmpty()) SetText(Key, deviceId);
    // Also when nothing is left: an app that ends right after a log-out must not come back signed in.
    Flush();
    if (!deviceId.IsEmpty()) LogLine("After Setting device Id = {}", GetData(Key));
}

}
