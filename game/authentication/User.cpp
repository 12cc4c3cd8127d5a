#include "game/authentication/User.h"

#include "engine/date/Now.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/FileHelper.h"

namespace authentication {

void User::UpdateDOB(DateTime dateTime) {
    auto offset = dateTime.Kind() == DateKind::Utc ? 0 : static_cast<int>(Time().zone.count());
    std::string zone = Replace(dateTime.ToString("zzz", offset), ":", "");
    birthDate = dateTime.ToString("yyyy-MM-dd HH:mm:ss") + zone;
}

std::optional<DateTime> User::GetDOB() const {
    return DateTime::ParseExact(birthDate->substr(0, birthDate->find(' ')), "yyyy-MM-dd");
}

std::optional<int> User::GetAge() const {
    std::optional<DateTime> birth = GetDOB();
    if (!birth) return {};
    return AgeOf(*birth);
}

int User::AgeOf(DateTime birth) {
    DateTime today = LocalNow().Date();
    int years = today.Year() - birth.Year();
    return birth > today.AddYears(-years) ? years - 1 : years;
}

bool User::IsProfileComplete() const {
    return !firstName.IsEmpty() && !lastName.IsEmpty() && !gender.IsEmpty() && !birthDate.IsEmpty() &&
           HasProfilePicture();
}

bool User::HasProfilePicture() const {
    return !profileImage.IsEmpty() || FileHelper::HasFile(Constant::PROFILE_PIC_DIR, "profile.png");
}

}
