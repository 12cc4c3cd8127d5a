/*
 * Asks for the characters with their metadata and hands the answer's code first to the model
 * store, then to the caller, so the store has handled it when onAnswer runs.
 */
#include "game/match/scene/RalvantoCharacterInfoFetchTask.h"

#include "game/character/CharacterModelInfo.h"
#include "game/character/CharactersModelInfoUseCase.h"

namespace match {

void RalvantoCharacterInfoFetchTask::Fetch(std::function<void(int64_t)> onAnswer) {
    character::CharacterModelInfo::Instance(); // the store listens before the answer can come
    character::CharactersModelInfoUseCase::Instance()->FetchCharacterWithMetadata([onAnswer](int64_t code) {
        character::CharacterModelInfo::Instance()->OnCharacterFetchComplete(code);
        onAnswer(code);
    });
}

}
