/*
 * Connects the profile feature to the rest of the game at startup. It registers the screens first,
 * then hangs its own functions on the hooks of startup, the age check, the main menu, onboarding
 * and the user service, so that those don't need to know the profile's classes.
 */
#include "game/profile/Register.h"

#include "game/authentication/UserService.h"
#include "game/common/lifetime/GlobalEvents.h"
#include "game/core/startup/StartupHooks.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/launchpad/MainMenuSceneManager.h"
#include "game/profile/ProfileScreens.h"
#include "game/profile/date/BirthdateCheckHelper.h"
#include "game/profile/edit/EditProfileCoordinator.h"
#include "game/profile/edit/EditProfileUseCase.h"
#include "game/profile/history/MatchHistoryUseCase.h"
#include "game/profile/picture/UploadUserProfileImageUseCase.h"
#include "game/wallet_and_xp/location/LocationAndAgeHelper.h"

namespace profile {

void Register() {
    MatchHistoryUseCase::Register();
    RegisterEditSteps();
    RegisterNameScreens();
    RegisterDateSelector();
    RegisterPictureScreens();
    RegisterOthersProfile();
    splash::StartupHooks::FetchUser->Add(&EditProfileUseCase::FetchUser);
    // A single slot that is assigned, unlike the events around it: a later assignment would
    // replace this check instead of joining it.
    splash::LocationAndAgeHelper::CheckAgeRequirement = &BirthdateCheckHelper::CheckAgeRequirement;
    launchpad::MainMenuSceneManager::OnUserNameWanted->Add(&EditProfileCoordinator::ShowUserNameSelectionPopup);
    GlobalEvents::OnBoardingCompleted->Add(&UploadUserProfileImageUseCase::SendFirstPictureAgain);
    authentication::UserService::OnUserChanged->Add(+[](const std::string&) {
        // The local picture and the marks for shown rewards belong to the previous player, and
        // must not carry over to the next one.
        UploadUserProfileImageUseCase::ForgetLocalPicture();
        for (const char* key : {EditProfileCoordinator::RewardShownKey, "SHOWN_REWARD_POPUP"})
            ReaderWriter::DeleteData(key);
    });
}

}
