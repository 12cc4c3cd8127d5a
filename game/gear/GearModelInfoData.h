#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/data/Record.h"
#include "engine/data/Text.h"

namespace gear {

/// The names and assets of a template.
struct Display {
    std::string Name;
    std::string Description;
    std::string Thumbnail;
    std::string IconId;
    std::string ModelId;
    std::string TextureId;
    std::string VfxId;
};
RECORD(Display, Name, Description, Thumbnail, IconId, ModelId, TextureId, VfxId)

struct Media {
    std::string MediaType;
    std::string File;
};
RECORD(Media, MediaType, File)

struct Trait {
    std::string Name;
    std::string Value;
    std::string DisplayType;
};
RECORD(Trait, Name, Value, DisplayType)

/// A gear ability that a template brings, and when: "None" (always), "Grade 2", "Set Match" or "Playstyle".
struct Ability {
    std::string GearAbilityId;
    std::string Condition;
    double Magnitude = 0;
};
RECORD(Ability, GearAbilityId, Condition, Magnitude)

/// What the server says of one kind of gear item or champ. Owned items refer to it by name.
struct GearModelInfoData {
    int64_t Id = 0;
    std::string AppId;
    std::string Name;
    /// "Gear" or "CHAMP_TEMPLATE", in any case.
    std::string Type;
    /// The slot of a gear item, the body of a champ.
    std::string SubType;
    std::string Style;
    std::string Rarity;
    gear::Display Display;
    std::vector<gear::Media> Media;
    std::vector<Trait> Traits;
    std::vector<Ability> Abilities;
    float GradeStep = 0;
    std::optional<int64_t> SeasonId;
    std::optional<int64_t> MintGrade;
    double TuningMod = 0;
    std::optional<double> OutOfSeasonMod;
    int64_t UpdatedAt = 0;
    int64_t CreatedAt = 0;
    int64_t SoftDeletedId = 0;
    std::string SetId;
    /// Charges of the activated ability.
    int Ammo = 0;
    int Grade1Level = 0;
    int Grade5Level = 0;
    /// Of the item that was shown last; not part of the template.
    int Grade = 0;

    /// The style, or else the trait "Style"; "-" when there are only other traits.
    std::string GetPlaystyle() const;
    std::string GetDisplayName(bool uppercase) const;
    /// The first media file; absent when there is none.
    engine::Text GetGearIconURL() const;
    bool ContainsCurse() const;
};
RECORD(GearModelInfoData, Id, AppId, Name, Type, SubType, Style, Rarity, Display, Media, Traits, Abilities, GradeStep,
       SeasonId, MintGrade, TuningMod, OutOfSeasonMod, UpdatedAt, CreatedAt, SoftDeletedId, SetId, Ammo, Grade1Level,
       Grade5Level)

}
