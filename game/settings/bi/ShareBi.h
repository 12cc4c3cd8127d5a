#pragma once

#include "engine/app/Global.h"
#include "game/bi/BiEvent.h"

namespace settings {

/// A player shares an invitation or his access code.
class ShareBi : public BiEvent {
public:
    ShareBi() : BiEvent("invite") {}
    static inline Global<ShareBi> Instance;

    void SendViewOpenEvent(const Text& trigger, const Text& inviteText);
    /// A negative number of invitations is left out.
    void SendEvent(const Text& name, const Text& shareMedium, const Text& trigger, const Text& inviteText,
                   const Text& inviteStatus, int32_t invitesSent);

    void SendAccessCodeViewOpenBi(const Text& accessCode, int32_t available, int32_t total);
    void SendFindMoreAccessCodeBi(int32_t available, int32_t total);
    void SendShareAccessCodeClickBi(const Text& accessCode, int32_t available, int32_t total);
    /// Without a total it carries the numbers of the event before it.
    void SendShareAccessCodeMediumBi(const Text& name, const Text& shareMedium, const Text& inviteText,
                                     const Text& accessCode, const Text& inviteStatus, int32_t available,
                                     int32_t total);

    /// What analytics calls the app that the share sheet names.
    static Text MediumName(const Text& app);

private:
    void SendAboutCodes(const StrParams& words, int32_t available, int32_t total);
};

}
