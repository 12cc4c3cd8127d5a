#pragma once

#include <functional>
#include <set>
#include <string>

#include "engine/event/Event.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"
#include "game/character/ItemList.h"

namespace engine {
class ScrollView;
}
namespace api {
struct NetworkResponse;
}

namespace marketplace {

/// Loads a list of listings page by page: the next one when the player nears the end of what he sees. One request at a
/// time, and none after an empty page. Answers to requests from before a restart don't count.
class ListingPages : public Component {
public:
    static constexpr int PageSize = 10;
    using Answer = std::function<void(const api::NetworkResponse&)>;

    Ref<ScrollView> scrollRect;
    /// Sends the request for a page; they count from 0.
    std::function<void(int page, Answer onAnswer)> request;

    /// Counts from 1, as all that players hear of.
    Event<int> OnLoading;
    /// Also for an empty page.
    Event<const character::Items&> OnLoaded;
    /// Scrolling doesn't ask for that page again.
    Event<> OnFailed;

    /// How many pages with listings have come.
    int CurrentPageNumber = 0;

    void OnCreated() override;
    void OnEnabled() override;
    /// From the top, with the first page.
    void Begin();
    void Stop();

private:
    void OnScrolled(Vec2 position);
    void FetchNext();
    void OnAnswer(int request, const api::NetworkResponse& response);
    /// What came may have added nothing below the player's finger.
    Routine FetchWhileTheEndShows();

    bool running_ = false;
    int lastFetchedPage_ = -1;
    int requests_ = 0;
    /// What was put up for sale meanwhile moves listings on to the next page.
    std::set<std::string> shown_;
};

}
