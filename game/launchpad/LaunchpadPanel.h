#pragma once

#include "game/gameContent/EventList.h"
#include "game/ui/currency/ICurrencyHeader.h"
#include "game/ui/panel/Panel.h"

namespace engine {
class Button;
class Label;
class ListItem;
class ListView;
class Rect;
}
namespace character {
class CharacterSpawner;
}

namespace launchpad {

/// The signed-in player's home: his name, balances and champs, the events that he can play, and the way out.
class LaunchpadPanel : public Panel, public ICurrencyHeader {
public:
    Ref<Label> userName, champName;
    Ref<Label> coins, tickets, cash, level;
    /// These wait for the player's champs. The one that the arrows bring to the middle is the one that plays.
    Ref<Button> previous, next;
    Ref<Button> logOut;
    /// Where a drag spins the champ.
    Ref<Rect> champArea;
    Ref<ListView> list;

    /// Its template.
    static void Register();

    Ref<SceneObject> GetCurrency(CurrencyType type) const override;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    void ShowPrevious() { Step(false); }
    void ShowNext() { Step(true); }
    void Step(bool forward);
    void WakeChamp();
    void ShowChamp();
    void MakeStage();
    void Refresh();
    Ref<ListItem> RowAt(int index);

    Ref<character::CharacterSpawner> spawner_;
    Subscription selection_;
    gameContent::EventList events_;
    Running refreshing_;
};

}
