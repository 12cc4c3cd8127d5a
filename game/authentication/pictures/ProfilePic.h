#pragma once

#include "engine/crypto/Bytes.h"
#include "game/authentication/pictures/ProfilePicInfo.h"
#include "game/common/lifetime/Singleton.h"

namespace profile {

/// The signed-in player's own picture. A change destroys the textures of the one before, so widgets take theirs anew
/// whenever it is announced.
class ProfilePic : public Singleton<ProfilePic> {
public:
    static constexpr const char* Folder = "profile_pic";

    Event<const ProfilePicInfo&> OnProfilePicChangedEvent;
    /// Of the picture that was loaded; none before.
    std::vector<std::shared_ptr<Texture>> gifTextures;

    ProfilePic();

    /// Has it loaded at the start-up, and whenever the user is saved.
    static void Register();

    /// A picture on the device goes before the user's address. It calls back also when none can be had.
    void Load(std::function<void()> onComplete = nullptr);
    // Bytes that are no picture change nothing.
    void SetPngData(ByteView bytes);
    void SetGifData(Bytes bytes);

    const ProfilePicInfo& GetProfilePicInfo() const { return m_picInfo; }
    void TriggerProfileChanged(const ProfilePicInfo& picInfo) { OnProfilePicChangedEvent(picInfo); }
    void ResetEvent() { OnProfilePicChangedEvent.RemoveAll(); }

private:
    bool LoadFromDevice();
    void Download(std::function<void()> onComplete);
    Routine DecodeGif(Bytes bytes);
    void Become(ProfilePicInfo picInfo);

    ProfilePicInfo m_picInfo;
    /// A download that is slower than the next picture comes too late.
    int loads_ = 0;
};

}
