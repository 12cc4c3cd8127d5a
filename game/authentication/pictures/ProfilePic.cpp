/*
 * Loads the signed-in player's own picture and announces it to the widgets. Load tries the files
 * on the device first and downloads only when there are none. Both ways lead through SetPngData or
 * SetGifData to Become, which swaps the textures and raises the event.
 */
#include "game/authentication/pictures/ProfilePic.h"

#include "engine/picture/Picture.h"
#include "game/authentication/UserService.h"
#include "game/authentication/pictures/ProfileArt.h"
#include "game/common/images/Pixvane.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/configuration/CommonConstants.h"
#include "game/core/startup/StartupHooks.h"
#include "game/core/storage/FileHelper.h"

namespace profile {

using authentication::UserService;

namespace {

void WarnOf(const PictureError& error) { CustomLogger::LogWarning("ProfilePic", error.what()); }

}

// The default picture stands only in m_picInfo, not in gifTextures, so Become doesn't destroy this
// texture, which ProfileArt shares with others.
ProfilePic::ProfilePic() : m_picInfo{{{ProfileArt::Default()}}} {}

void ProfilePic::Register() {
    splash::StartupHooks::LoadProfilePic = [](std::function<void(int64_t)> onAnswer) {
        // The start-up gets 200 even when no picture could be had, so a missing one doesn't hold
        // it up.
        Instance()->Load([onAnswer] { onAnswer(200); });
    };
    UserService::OnUserSaved->Add(+[] { Instance()->Load(); });
}

void ProfilePic::Load(std::function<void()> onComplete) {
    // Counted before anything else, so a download still under way from an earlier call no longer
    // matches.
    ++loads_;
    if (!LoadFromDevice()) return Download(std::move(onComplete));
    if (onComplete) onComplete();
}

// True means that a file was found. A GIF is decoded later, in a routine, so Load may call back
// before it shows.
bool ProfilePic::LoadFromDevice() {
    if (auto gif = FileHelper::ReadByteFile(Folder, "profile.gif")) {
        SetGifData(std::move(*gif));
        return true;
    }
    auto still = FileHelper::ReadByteFile(Folder, "profile.png");
    if (still) SetPngData(*still);
    return still.has_value();
}

void ProfilePic::Download(std::function<void()> onComplete) {
    auto user = UserService::RetrieveUser();
    std::string url = (user ? user->profileImage : Text()).Or(CommonConstants::DEFAULT_PROFILE_PIC());
    // The data and error actions hold copies of this, but share one callback; the exchange empties
    // it, so it runs once at most.
    auto end = [waiting = std::make_shared<std::function<void()>>(std::move(onComplete))] {
        if (auto call = std::exchange(*waiting, nullptr)) call();
    };
    auto onData = [this, end, isGif = url.ends_with(".gif"), load = loads_](const Bytes& file) {
        // With a download begun as load 1 and a second Load since, loads_ is 2 and the late file
        // is dropped; its callback still runs below.
        if (!file.empty() && load == loads_) isGif ? SetGifData(file) : SetPngData(file);
        end();
    };
    Pixvane::Get()
        .load(url)
        .withOnDownloadData(WhileAlive(this, onData))
        .withErrorAction([end](const std::string&) { end(); })
        .setCached(true)
        .start();
}

void ProfilePic::SetPngData(ByteView bytes) {
    try {
        Become({{{std::make_shared<Texture>(DecodePicture(bytes), "Player PNG")}}});
    } catch (const PictureError& error) {
        WarnOf(error);
    }
}

void ProfilePic::SetGifData(Bytes bytes) { RoutineRunner::IStartRoutine(DecodeGif(std::move(bytes))); }

// The bytes are taken by value because the routine outlives its caller: it pauses for a frame
// before it reads them.
Routine ProfilePic::DecodeGif(Bytes bytes) {
    co_await NextFrame();
    try {
        Gliffo gif = Gliffo::Decode(bytes, Texture::Filter::Bilinear, Texture::Wrap::Clamp);
        if (!gif.frames.empty()) Become({std::move(gif.frames), gif.loopCount, gif.width, gif.height});
    } catch (const PictureError& error) {
        WarnOf(error);
    }
}

// The event comes last, since ShowOwnPicture takes its textures from gifTextures and would
// otherwise find the destroyed ones' list empty.
void ProfilePic::Become(ProfilePicInfo picInfo) {
    for (const auto& loaded : std::exchange(gifTextures, {})) Destroy(loaded);
    m_picInfo = std::move(picInfo);
    for (const auto& frame : m_picInfo.gifTexList) gifTextures.push_back(frame.texture);
    TriggerProfileChanged(m_picInfo);
}

}
