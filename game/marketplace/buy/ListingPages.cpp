/*
 * Loads listings page by page while the player nears the end of the list. Begin starts over with
 * page 0; an answer moves the page number on, hands over what is new and looks again after the
 * frame, so short pages go on loading until the view is full. lastFetchedPage_ keeps a page from
 * being asked for twice.
 */
#include "game/marketplace/buy/ListingPages.h"

#include "engine/data/Record.h"
#include "engine/ui/ScrollView.h"
#include "game/api/NetworkResponse.h"
#include "game/character/CharacterModelInfoData.h"

namespace marketplace {

namespace {

constexpr float NearTheEnd = 0.01f;

}

void ListingPages::OnCreated() { scrollRect->onChanged.Add(this, &ListingPages::OnScrolled); }

/// Another screen may have covered the list when its next page was due.
void ListingPages::OnEnabled() {
    if (running_) StartRoutine(FetchWhileTheEndShows());
}

void ListingPages::Begin() {
    Stop();
    running_ = true;
    scrollRect->SetVerticalPosition(1);
    FetchNext();
}

void ListingPages::Stop() {
    running_ = false;
    CurrentPageNumber = 0;
    lastFetchedPage_ = -1;
    shown_.clear();
    // Answers still under way carry an older number, and OnAnswer drops them.
    ++requests_;
}

void ListingPages::OnScrolled(Vec2 position) {
    if (position.y <= NearTheEnd) FetchNext();
}

void ListingPages::FetchNext() {
    if (!running_ || !Owner().ActiveInHierarchy() || lastFetchedPage_ == CurrentPageNumber) return;
    lastFetchedPage_ = CurrentPageNumber;
    OnLoading(CurrentPageNumber + 1);
    request(CurrentPageNumber, WhileAlive(this, [this, number = ++requests_](const api::NetworkResponse& response) {
                OnAnswer(number, response);
            }));
}

void ListingPages::OnAnswer(int request, const api::NetworkResponse& response) {
    if (request != requests_) return;
    if (!Owner().ActiveInHierarchy()) {
        lastFetchedPage_ = -1; // asked for again when the list is back
        return;
    }
    character::Items listings;
    if (!response.isSuccess || !TryReadJson(response.data, listings)) return OnFailed();
    // An empty page leaves the number equal to lastFetchedPage_, which ends the fetching. Counting
    // before repeats are removed lets a page of nothing but repeats pass.
    if (!listings.empty()) ++CurrentPageNumber;
    std::erase_if(listings,
                  [this](const auto& item) { return !item || !shown_.insert(item->characterId.Str()).second; });
    OnLoaded(listings);
    StartRoutine(FetchWhileTheEndShows());
}

Routine ListingPages::FetchWhileTheEndShows() {
    co_await EndOfFrame();
    OnScrolled(scrollRect->NormalizedPosition());
}

}
