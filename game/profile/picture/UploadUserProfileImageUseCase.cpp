/*
 * Stores the player's new picture on the device and brings it to the server in three steps: get a
 * signed address, put the PNG there, then name its path in the profile. Each step starts in the
 * answer to the one before, and a failure ends the chain with no retry. The stored file allows
 * another attempt later, through SendFirstPictureAgain. The user id is taken at the start and
 * compared before the last step, so a picture can't end up in the profile of someone who signed in
 * meanwhile.
 */
#include "game/profile/picture/UploadUserProfileImageUseCase.h"

#include "engine/device/Device.h"
#include "engine/picture/Png.h"
#include "engine/web/WebClient.h"
#include "game/api/AppModule.h"
#include "game/api/CustomCertificateHandler.h"
#include "game/api/UserCall.h"
#include "game/authentication/UserService.h"
#include "game/authentication/pictures/ProfilePic.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/presentation/TextureScaler.h"
#include "game/core/storage/FileHelper.h"
#include "game/profile/edit/EditProfileUseCase.h"
#include "game/profile/picture/GetImageUploadUrlResponse.h"

namespace profile {

using authentication::UserService;

namespace {

constexpr const char *PictureFile = "profile.png", *ThumbnailFile = "profile_thumbnail.png";
constexpr int ThumbnailSize = 60;

void NameInProfile(const std::string& imagePath) {
    authentication::AppUser draft = EditProfileUseCase::Draft();
    draft.user->profileImage = imagePath;
    // Only the picture is to change, so the draft carries no user name.
    draft.user->userName = Text::None();
    EditProfileUseCase::UpdateUser(draft, nullptr);
}

/// The address is signed for exactly these headers.
void Put(const GetImageUploadUrlResponse& place, const Bytes& png, const Text& userId) {
    // Built from the two iterators, so zero bytes inside the PNG don't cut the body short.
    WebRequest request{.method = "PUT", .url = place.preSignedUrl, .body = std::string(png.begin(), png.end())};
    // The type stays text/plain although the body is a PNG, since another value would no longer
    // match the signature. The max-age is 14 days in seconds.
    request.headers = {
        {"Cache-Control", "max-age=1209600"}, {"Content-Type", "text/plain"}, {"x-amz-acl", "public-read"}};
    request.checkCertificate = api::CustomCertificateHandler::CheckFor(place.preSignedUrl);
    // Takes copies, because `place` belongs to the earlier callback and is gone when this answer
    // comes.
    Web().Send(std::move(request), [path = place.imagePath, userId](const WebResponse& answer) {
        CustomLogger::Log(Fill("\nrequest.responseCode: {0}\nrequest.isNetworkError: {1}\n", answer.status,
                               ToText(answer.status == 0)));
        // The profile is changed only after the upload has succeeded, so it doesn't name a path
        // with no picture behind it.
        if (answer.status == 200 && UserService::GetUserId() == userId) NameInProfile(path);
    });
}

void Send(Bytes png) {
    Text userId = UserService::GetUserId();
    // Owns the bytes until the address arrives, so the caller needn't keep them.
    auto onAddress = [png = std::move(png), userId](const api::NetworkResponse& answer) {
        GetImageUploadUrlResponse place;
        // A bad status, unreadable JSON or an empty address all end the upload here, and the
        // profile stays as it was.
        if (answer.responseCode != 200 || !TryReadJson(answer.data, place) || place.preSignedUrl.empty()) return;
        CustomLogger::Log("UploadImage", "Response: " + place.imagePath);
        Put(place, png, userId);
    };
    // Whoever knows the address can write there, so no log has it.
    api::UserCall::At(api::AppModule::GetBaseAPIUrl(Fill("user-management/user/{0}/getImageUploadUrl", userId.Str())),
                      Constant::API_SOURCE_USER_MANAGEMENT)
        .With("imageType", "png")
        .Sensitive()
        .Get(onAddress);
}

}

void UploadUserProfileImageUseCase::UploadImage(const Texture& texture2D) {
    // Encoded once: the same bytes go into the file and, at the end, to the server.
    Bytes png = EncodePng(texture2D.Read());
    // A full disk doesn't keep it from the server.
    Guarded("UploadImage", [&] {
        FileHelper::WriteByteFile(png, ProfilePic::Folder, PictureFile);
        FileHelper::SaveTextureAsPNG(
            *TextureScaler::GetScaledTexture(texture2D, ThumbnailSize, ThumbnailSize, Texture::Filter::Bilinear),
            ProfilePic::Folder, ThumbnailFile);
    });
    // Comes after the files are written and doesn't wait for the server, whose answer may take a
    // while or never come.
    ProfilePic::Instance()->Load();
    Send(std::move(png));
}

void UploadUserProfileImageUseCase::SendFirstPictureAgain() {
    auto user = UserService::RetrieveUser();
    // Only for a profile without a picture, so an old local file can't replace one that the server
    // already has.
    if (!user || !user->profileImage.IsEmpty()) return;
    if (auto png = FileHelper::ReadByteFile(ProfilePic::Folder, PictureFile)) Send(std::move(*png));
}

void UploadUserProfileImageUseCase::ForgetLocalPicture() {
    // The main file decides for both: without it nothing is deleted or loaded anew.
    if (!FileHelper::HasFile(ProfilePic::Folder, PictureFile)) return;
    for (const char* file : {PictureFile, ThumbnailFile}) FileHelper::DeleteFile(ProfilePic::Folder, file);
    // Has to follow the deletion, or it would find the old files again.
    ProfilePic::Instance()->Load();
}

}
