/*
 * Reports how invitations and access codes are shared. The two events that name a share target
 * pass it through MediumName, so that analytics sees one name for an app whatever its package is
 * called. Three of the access code events go through SendAboutCodes, which adds the settings as
 * trigger and the two counts. The fourth, about the medium, builds its own slots, because it may
 * come without counts.
 */
#include "game/settings/bi/ShareBi.h"

#include "game/authentication/UserService.h"
#include "game/bi/BiTables.h"
#include "game/bi/StrellBiConstants.h"

namespace settings {

namespace {

constexpr const char *Settings = "settings", *ShareAccessCode = "share_access_code";

/// A part of the app's name, and the medium. The last one that fits counts.
constexpr std::pair<const char*, const char*> Media[] = {
    {"twitter", "Twitter"},   {"facebook", "Facebook"}, {"whatsapp", "Whatsapp"}, {"instagram", "Instagram"},
    {"linkedin", "Linkedin"}, {"snapchat", "Snapchat"}, {"zhiliaoapp", "TikTok"}, {"telegraph", "Telegram"},
    {"telegram", "Telegram"}, {"message", "Message"},   {"tinyspeck", "Slack"}};

}

// Starts with the name it was given, so an app that no entry fits keeps that name. The loop
// doesn't stop at the first match: a name with both "facebook" and "message" in it becomes
// "Facebook" and then "Message", which is returned. A new entry's place in the table therefore
// matters.
Text ShareBi::MediumName(const Text& app) {
    Text name = app;
    for (auto [part, medium] : Media)
        if (ContainsIgnoreCase(app.Str(), part)) name = medium;
    return name;
}

void ShareBi::SendViewOpenEvent(const Text& trigger, const Text& inviteText) {
    SendWith(*this, {{{Str0, StrellBiConstants::BI_VIEW_OPEN},
                      {Str1, "generic_share"},
                      {Str3, trigger},
                      {Str4, inviteText},
                      {Str5, ToText(false)}}});
}

void ShareBi::SendEvent(const Text& name, const Text& shareMedium, const Text& trigger, const Text& inviteText,
                        const Text& inviteStatus, int32_t invitesSent) {
    // Only the status passes through NonEmpty, so an empty one leaves Str6 out, while the other
    // texts are kept even when empty.
    BiSlots slots{Merged(NonEmpty({{Str6, inviteStatus}}), {{Str0, StrellBiConstants::BI_UPDATE},
                                                            {Str1, name},
                                                            {Str2, MediumName(shareMedium)},
                                                            {Str3, trigger},
                                                            {Str4, inviteText},
                                                            {Str7, authentication::UserService::GetUserName()}})};
    // The comparison is exact. For such a share the word stands in both Str3 and Str5; for other
    // triggers Str5 is not set.
    if (trigger == Settings) slots.texts[Str5] = Settings;
    // Zero is a real figure and is sent: InviteFriend passes 0 for a cancelled invitation and -1
    // for one that has no result yet.
    if (invitesSent >= 0) slots.integers[Int0] = invitesSent;
    SendWith(*this, slots);
}

void ShareBi::SendAccessCodeViewOpenBi(const Text& accessCode, int32_t available, int32_t total) {
    SendAboutCodes({{Str0, StrellBiConstants::BI_VIEW_OPEN}, {Str1, ShareAccessCode}, {Str7, accessCode}}, available,
                   total);
}

// Not about one particular code, so Str7, which holds the code in the other events about access
// codes, is not set.
void ShareBi::SendFindMoreAccessCodeBi(int32_t available, int32_t total) {
    SendAboutCodes(
        {{Str0, StrellBiConstants::BI_CLICK}, {Str1, "find_more"}, {Str2, "discord"}, {Str5, ShareAccessCode}},
        available, total);
}

void ShareBi::SendShareAccessCodeClickBi(const Text& accessCode, int32_t available, int32_t total) {
    SendAboutCodes({{Str0, StrellBiConstants::BI_CLICK}, {Str1, "share"}, {Str5, ShareAccessCode}, {Str7, accessCode}},
                   available, total);
}

void ShareBi::SendShareAccessCodeMediumBi(const Text& name, const Text& shareMedium, const Text& inviteText,
                                          const Text& accessCode, const Text& inviteStatus, int32_t available,
                                          int32_t total) {
    // With 3 of 5 codes left, Int0 is 3 and Int1 is 5. With a total of 0 or less the available
    // number is ignored as well, and intParams goes in as it stands. An empty invitation or status
    // drops out of the texts.
    SendWith(*this, {Merged(NonEmpty({{Str4, inviteText}, {Str6, inviteStatus}}), {{Str0, StrellBiConstants::BI_UPDATE},
                                                                                   {Str1, name},
                                                                                   {Str2, MediumName(shareMedium)},
                                                                                   {Str3, Settings},
                                                                                   {Str5, ShareAccessCode},
                                                                                   {Str7, accessCode}}),
                     total > 0 ? IntParams{{Int0, available}, {Int1, total}} : intParams});
}

// Adds Str3 itself, so callers leave that slot free. Unlike the event about the medium, it sends
// the counts even when the total is 0.
void ShareBi::SendAboutCodes(const StrParams& words, int32_t available, int32_t total) {
    SendWith(*this, {Merged(words, {{Str3, Settings}}), {{Int0, available}, {Int1, total}}});
}

}
