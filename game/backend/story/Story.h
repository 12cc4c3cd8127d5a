#pragma once

#include "game/backend/games/Payouts.h"
#include "game/story/StoryPlace.h"

namespace backend {

/// One user's way through the story.
struct StoryJourney {
    story::StoryModeUserProgression progression;
    /// Of the matches that he has started for this stage: his phone may tell late that he has won one.
    std::vector<std::string> openKeys;
    /// Of the last match that was counted.
    std::string usedKey;
    /// Older books have only one.
    std::string openKey;
};
RECORD(StoryJourney, progression, openKeys, usedKey, openKey)

/// The story of "backend/Story.json", and the stage that is due for each user. A start gives a key; an end with that
/// key counts once, and a win books the stage's rewards, opens the next stage and makes all other keys void.
class Story : public Service {
public:
    explicit Story(Backend& backend);

    /// Serves another document of the same form.
    void Replace(Json document);
    /// At a stage that exists, also when the story has changed since he has played.
    StoryJourney& Of(const std::string& userId);

private:
    void Read(Json document);
    story::StoryPlace PlaceOf(const story::StoryModeUserProgression& progression) const;
    /// False at the last stage.
    bool MoveOn(story::StoryModeUserProgression& progression) const;

    WebResponse Start(const Call& call);
    WebResponse End(const Call& call);
    void Pay(const std::string& userId, const std::string& reason, const std::vector<story::Reward>& rewards);

    StaticData& staticData_;
    Payouts& payouts_;
    Treasury& treasury_;
    Json document_;
    story::StoryMissionData story_;
    Stored<StoryJourney> journeys_{"story"};
};

}
