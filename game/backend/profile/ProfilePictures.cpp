#include "game/backend/profile/ProfilePictures.h"

#include <future>

#include "engine/crypto/SecureRandom.h"
#include "engine/device/Device.h"
#include "engine/picture/PictureError.h"
#include "engine/picture/Png.h"
#include "engine/storage/DataFolder.h"
#include "game/profile/picture/GetImageUploadUrlResponse.h"

namespace backend {

namespace {

const std::string Folder = "pictures/";

std::string FileIn(const std::string& address) { return address.substr(address.rfind('/') + 1); }

/// As a PNG's header says, before anything is unpacked.
uint32_t SideAt(std::string_view png, size_t place) {
    uint32_t side = 0;
    for (unsigned char byte : png.substr(place, 4)) side = side << 8 | byte;
    return side;
}

/// Written anew, so that nothing but its pixels is ever served.
Bytes Checked(const std::string& png) {
    constexpr size_t WidthPlace = 16, HeightPlace = 20, HeaderSize = 24;
    const Refusal NoPng{415, "unsupported_type", "A picture must be a PNG."};
    if (png.size() < HeaderSize || !png.starts_with("\x89PNG") || png.substr(12, 4) != "IHDR") throw NoPng;
    if (png.size() > ProfilePictures::MostBytes ||
        std::max(SideAt(png, WidthPlace), SideAt(png, HeightPlace)) > ProfilePictures::LongestSide)
        throw Refusal{413, "too_large", "The picture is too large."};
    try {
        return EncodePng(DecodePng(Bytes(png.begin(), png.end())));
    } catch (const PictureError&) {
        throw NoPng;
    }
}

void Delete(const std::string& file) {
    if (!file.empty()) TheBooks().WhenSaved([file] { Data().Delete(Folder + file); });
}

WebResponse Serve(const Call& call) {
    const std::string& file = call.path.At("file");
    bool isName = file.ends_with(".png") && file.find_first_not_of("0123456789abcdef-") == file.size() - 4;
    std::optional<std::string> png = isName ? Data().ReadText(Folder + file) : std::nullopt;
    if (!png) throw Refusal{404, "not_found", "There is no such picture."};
    return {.status = 200, .headers = {{"Content-Type", "image/png"}}, .body = std::move(*png)};
}

}

ProfilePictures::ProfilePictures(Backend& backend) : backend_(backend), accounts_(backend.Get<Accounts>()) {
    backend.Routes().Add("GET", "user-management/user/{user}/getImageUploadUrl",
                         std::bind_front(&ProfilePictures::GiveAddress, this));
    backend.Routes().AddOpen("PUT", "uploads/pictures/{owner}/{ticket}", std::bind_front(&ProfilePictures::Take, this));
    backend.Routes().AddOpen("GET", Folder + "{file}", &Serve);
    lastSent_.TakeOver("pictures.json");
}

std::string ProfilePictures::AddressOf(const std::string& file) const { return backend_.Url() + "/" + Folder + file; }

WebResponse ProfilePictures::GiveAddress(const Call& call) {
    if (call.Query("imageType") != "png")
        throw Refusal{400, "unsupported_type", "A picture must be a PNG.", "imageType"};
    const std::string& userId = call.session.userId;
    const Upload& upload = expected_[userId] = {NewGuid(), NewGuid() + ".png", NowInSeconds() + UploadSeconds};
    return Reply(profile::GetImageUploadUrlResponse{
        fmt::format("{}/uploads/pictures/{}/{}", backend_.Url(), userId, upload.ticket), AddressOf(upload.file)});
}

// Unpacking and packing a picture takes up to 60 ms. Two of one user are kept in the order in which they came.
Later ProfilePictures::Take(const Call& call) {
    const std::string& userId = call.path.At("owner");
    auto found = expected_.find(userId);
    if (found == expected_.end() || found->second.ticket != call.path.At("ticket") ||
        found->second.until < NowInSeconds())
        throw Refusal{403, "invalid_address", "Nothing can be put here."};
    TheBooks().Remember(expected_, userId);
    Upload upload = expected_.extract(found).mapped();
    auto checked = std::make_shared<std::packaged_task<Bytes()>>([png = call.request.body] { return Checked(png); });
    return {[checked] { (*checked)(); },
            [this, userId, upload, checked] {
                // The address then takes another one, unless he has got a new address.
                TheBooks().WhenUndone([this, userId, upload] { expected_.try_emplace(userId, upload); });
                return Keep(userId, upload.file, checked->get_future().get());
            }};
}

WebResponse ProfilePictures::Keep(const std::string& userId, const std::string& file, const Bytes& png) {
    Data().Write(Folder + file, png);
    TheBooks().WhenUndone([file] { Data().Delete(Folder + file); });
    std::string before = std::exchange(lastSent_[userId], file);
    if (before != FileIn(accounts_.Find(userId)->User().profileImage)) Delete(before);
    return {.status = 200};
}

void ProfilePictures::Adopt(Account& account, const std::string& address) {
    std::string sent = lastSent_.Get(account.Id()), shown = FileIn(account.User().profileImage);
    if (sent.empty() || sent != FileIn(address) || sent == shown) return;
    account.User().profileImage = Folder + sent;
    Delete(shown);
}

}
