#pragma once

#include <string>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/ui/Dropdown.h"
#include "game/Namespaces.h"
#include "game/character/model/CharacterBase.h"

namespace match {

/// Tries gear, animations, materials and rackets on a champ.
class SplitCharacterDemo : public Component {
public:
    using Names = std::vector<std::string>;
    using Pieces = std::vector<Ref<character::GearSlotItem>>;

    /// Has one child for each racket.
    Ref<SceneObject> handPropAttach;
    Ref<character::CharacterBase> characterBase;
    /// What is offered: the objects' names are the ids of the gear.
    Pieces headAcc, heads, bodies, feet;
    /// More ids.
    Names headAccAppend, bodiesAppend, feetAppend;
    /// Triggers of the champ's animator.
    Names animOptions;
    Names materialOptions;
    std::vector<Ref<SceneObject>> rackets;
    Ref<Dropdown> headAccSelect, headSelect, bodySelect, handsAndFeetSelect, animSelect, racketSelect, materialSelect;
    /// Of what is put on next.
    std::string materialId = "0001";

    /// What is appended joins the list, too.
    static void SetOptions(Dropdown& selector, Names& list, bool addNone, const Names& append = {});
    void HeadAccSelected(int index) { Attach(gear::GearLocation::HeadAccessories, *headAccSelect, index); }
    void HeadSelected(int index) { Attach(gear::GearLocation::Head, *headSelect, index); }
    void BodySelected(int index) { Attach(gear::GearLocation::Body, *bodySelect, index); }
    void HandsAndFeetSelected(int index) { Attach(gear::GearLocation::Feet, *handsAndFeetSelect, index); }
    void AnimSelected(int index);
    void MaterialSelected(int index);
    void RacketSelected(int index);

    void OnCreated() override;

private:
    void Attach(gear::GearLocation location, const Dropdown& selector, int index);
    static Routine DisableIdle(Ref<Animator> animator);
};

}
