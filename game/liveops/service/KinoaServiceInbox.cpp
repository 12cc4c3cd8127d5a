/*
 * Keeps the local copy of the player's inbox in step with the network. Messages come from a fetch
 * at sign-in or as a pushed batch, and both ways meet in `PopulateLocalInboxStorage`, which adds
 * the new ones, tidies the list and hands it to the configuration. The list's order matters: its
 * end holds the message to show first, and both `GetLatestInAppMessage` and `RemoveAllDuplicates`
 * walk it from there. Deletions change the local list before the network is asked, and the
 * network's status is only logged.
 */
#include <set>

#include "engine/device/Device.h"
#include "engine/storage/Preferences.h"
#include "game/common/logging/CustomLogger.h"
#include "game/core/time/DateUtility.h"
#include "game/liveops/service/KinoaServiceImpl.h"

// The messages that the network has sent to the player.

namespace liveops {

namespace {

constexpr const char* Tag = "Kinoa";

LiveOpsNetwork& Network() { return **LiveOpsNetwork::Current; }

void LogStatus(const char* request, NetworkStatus status) {
    CustomLogger::Log(Tag, Fill("{0} request status: {1}.", request, EnumName(status)));
}

// Takes the list by value, because the routine may still be waiting when the caller's own list is
// gone.
Routine DeleteInboxMessagesAsync(Messages messages) {
    LogStatus("DeleteInboxMessagesAsync", co_await Network().DeleteMessages(messages));
}

Routine DeleteAllInboxMessagesAsync() {
    LogStatus("DeleteAllInboxMessagesAsync", co_await Network().DeleteAllMessages());
}

}

// ---- what comes in

Routine KinoaServiceImpl::GetInboxMessagesAsync() {
    std::string playerId = Network().PlayerId();
    LiveOpsNetwork::Inbox inbox = co_await Network().FetchInbox();
    // The player may have changed during the wait; the answer would then put another player's
    // messages into this inbox.
    if (Network().PlayerId() != playerId) co_return;
    if (inbox.status == NetworkStatus::Success && inbox.messages)
        PopulateLocalInboxStorage(*inbox.messages, true);
    else
        LogStatus("Get inbox messages", inbox.status);
}

void KinoaServiceImpl::OnKinoaInappMessage(const Messages& batch) {
    std::string text = Fill("{0} in-app messages received:", batch.size());
    for (const Message& message : batch) {
        text += "\n" + message->Uuid;
        // Pushed messages start with no views, whereas those fetched at sign-in keep the count
        // that the network gives.
        if (message->InboxStatistics) message->InboxStatistics->ViewsCount = 0;
    }
    CustomLogger::Log(Tag, text);
    PopulateLocalInboxStorage(batch, false);
}

void KinoaServiceImpl::PopulateLocalInboxStorage(const Messages& messages, bool onLaunch) {
    // A delivery already kept wins over a new record with the same Uuid. Repeats within one batch
    // are caught too, as each check sees the messages just added.
    for (const Message& message : messages)
        if (std::ranges::none_of(LocalInboxStorage, [&](const Message& kept) { return kept->Uuid == message->Uuid; }))
            LocalInboxStorage.push_back(message);
    auto isSimple = [](const Message& message) { return message->SimpleTemplate.has_value(); };
    auto isCustom = [](const Message& message) { return message->CustomTemplate.has_value(); };
    // The first number counts this batch, the other two the whole inbox before it is tidied.
    CustomLogger::Log(Tag, Fill("Inbox messages received successfully: ({0}).\nSimple In-app messages ({1})\nCustom "
                                "In-app messages ({2})",
                                messages.size(), std::ranges::count_if(LocalInboxStorage, isSimple),
                                std::ranges::count_if(LocalInboxStorage, isCustom)));
    TidyInbox();
    if (kinoaConfig_->ShouldDeleteKinoaInappIfKinoaDisabled() && !kinoaConfig_->ShouldEnableKinoa())
        return DeleteAllInAppMessages();
    kinoaConfig_->OnLocalInboxStorageUpdated(LocalInboxStorage, onLaunch);
}

// ---- order

void KinoaServiceImpl::TidyInbox() {
    // Sorting has to come before the duplicates go, since position decides which delivery stays.
    RemoveExpiredInAppMessage();
    SortLocalInboxStorage();
    RemoveAllDuplicates();
}

// The schedule ends in milliseconds, the countdown in seconds, so each is compared with its own
// clock. The end itself still counts as valid: with an end of 1000, a message expires at 1001. A
// hidden countdown is ignored.
bool KinoaServiceImpl::IsInAppMessageExpired(const InAppMessage& message) {
    const auto& schedule = message.Scheduling;
    const auto& countdown = message.CountdownTimer;
    return (schedule && schedule->EndTimeMs && *schedule->EndTimeMs < DateUtility::GetCurrentTimeInMilliSeconds()) ||
           (countdown && countdown->IsVisible && countdown->EndTimestamp < DateUtility::GetCurrentTimeInSeconds());
}

void KinoaServiceImpl::RemoveExpiredInAppMessage() {
    // Walks a copy, because the deletion erases from the list itself.
    for (const Message& message : Messages(LocalInboxStorage))
        if (IsInAppMessageExpired(*message)) StartPersistent(DeleteInboxMessageAsync(message, false, true));
}

// Orders 3, 1, 2 become 3, 2, 1, and sent times 10, 30, 20 become 10, 20, 30, so the lowest order
// or the newest message ends up last. Equal ones keep their order of arrival.
void KinoaServiceImpl::SortLocalInboxStorage() {
    std::ranges::stable_sort(LocalInboxStorage, [this](const Message& a, const Message& b) {
        return SortUsingOrder ? a->Order > b->Order : a->SentTime < b->SentTime;
    });
}

/// Of several deliveries of one message the last stays.
void KinoaServiceImpl::RemoveAllDuplicates() {
    // Going backwards through A, B, A, the last A and B are noted first and the front A is
    // deleted. Messages without an id are never taken for duplicates.
    std::set<std::string> seen;
    for (const Message& message : Messages(LocalInboxStorage.rbegin(), LocalInboxStorage.rend()))
        if (!message->MessageId.IsEmpty() && !seen.insert(message->MessageId).second)
            StartPersistent(DeleteInboxMessageAsync(message, false, true));
}

// Null when the inbox is empty or every message in it is still cooling down.
Message KinoaServiceImpl::GetLatestInAppMessage() {
    TidyInbox();
    for (const Message& message : Messages(LocalInboxStorage.rbegin(), LocalInboxStorage.rend()))
        if (HasCooldownPeriodOver(message->MessageId)) return message;
    return nullptr;
}

// ---- deletions and changes

Routine KinoaServiceImpl::DeleteInboxMessageAsync(Message message, bool shouldDeleteDuplicates,
                                                  bool shouldDeleteFromKinoa) {
    Messages deleted;
    std::erase_if(LocalInboxStorage, [&](const Message& kept) {
        // Either all deliveries with this message id are meant, or just this very record, compared
        // by pointer.
        bool isMeant = shouldDeleteDuplicates ? kept->MessageId == message->MessageId : kept == message;
        if (isMeant) deleted.push_back(kept);
        return isMeant;
    });
    // The given message is sent for deletion even if the local list no longer holds it.
    if (!shouldDeleteDuplicates) deleted = {message};
    if (shouldDeleteFromKinoa) co_await DeleteInboxMessagesAsync(deleted);
}

void KinoaServiceImpl::DeleteAllInAppMessages() {
    LocalInboxStorage.clear();
    StartPersistent(DeleteAllInboxMessagesAsync());
}

Routine KinoaServiceImpl::UpdateInboxMessageAsync(Message message) {
    LogStatus("UpdateInboxMessageAsync", co_await Network().UpdateMessages({message}));
}

Routine KinoaServiceImpl::UpdateInboxMessagesAsync(Messages messages) {
    LogStatus("UpdateInboxMessagesAsync", co_await Network().UpdateMessages(messages));
}

// ---- pauses between two showings of one message

void KinoaServiceImpl::UpdateCooldownOfInAppMessage(const std::string& messageId, int64_t cooldownEndtime) {
    kinoaPopupCooldowns_[messageId] = cooldownEndtime;
    SaveKinoaPopupCooldownsInPlayerPref();
}

// Also drops all cooldowns that have ended and saves the rest. With an end of 500, the pause runs
// at 499 and is over at 500; an id without an entry counts as over.
bool KinoaServiceImpl::HasCooldownPeriodOver(const std::string& messageId) {
    OrderedMap<std::string, int64_t> running;
    for (const auto& [id, end] : kinoaPopupCooldowns_)
        if (DateUtility::GetCurrentTimeInSeconds() < end) running[id] = end;
    kinoaPopupCooldowns_ = std::move(running);
    SaveKinoaPopupCooldownsInPlayerPref();
    return !kinoaPopupCooldowns_.Contains(messageId);
}

void KinoaServiceImpl::SaveKinoaPopupCooldownsInPlayerPref() const {
    Prefs().SetText(KINOA_POPUP_COOLDOWNS, WriteJson(kinoaPopupCooldowns_));
    Prefs().Save();
}

}
