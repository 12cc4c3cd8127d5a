#pragma once
// Records list their fields once, beside their definition, and are read from and written to JSON by that list:
//
//     RECORD(UserInfo, userId, (userName, "user_name"), (clan, OmitAbsent), gameLevel, IsBot)
//
// An item in brackets has its own wire name, options, or both. A const member function is written only. Fields that
// aren't listed stay local. Options for all fields stand beside the type: RECORD((UserInfo, OmitAbsent), userId).
// A derived record puts its fields behind those of its base: RECORD_OF(BotInfo, UserInfo, skill).

#include "engine/data/Each.h"
#include "engine/data/JsonType.h"

namespace engine {

/// The listed fields of one record type.
class RecordTable {
public:
    /// A wire name or an option.
    struct Extra {
        Extra(const char* name) : name(name) {}
        Extra(FieldOption option) : options(uint8_t(option)) {}
        const char* name = nullptr;
        uint8_t options = 0;
    };
    using Extras = std::initializer_list<Extra>;

    explicit RecordTable(void (*list)(RecordTable& table));
    ~RecordTable();

    template <class Self, class Owner, class T>
    void Add(const char* name, T Owner::* field, Extras extras = {}) {
        T Self::* own = field;
        AddField(name, __builtin_bit_cast(ptrdiff_t, own), JsonTypeOf<T>::value, extras);
    }
    template <class Self, class Owner, class T>
    void Add(const char* name, T (Owner::*getter)() const, Extras extras = {}) {
        T (Self::*own)() const = getter;
        AddGetter(name, reinterpret_cast<Getter>(own), WriteResult<Self, T>, extras);
    }
    /// For the fields that are added next.
    void SetOptions(Extras extras);

    void Read(void* record, const Json& json) const;
    void Write(const void* record, JsonWriter& writer) const;

private:
    struct Anything;
    struct Field;
    using Getter = void (Anything::*)() const;
    using ResultWriter = void (*)(const Field& field, Getter getter, const void* record, JsonWriter& writer);
    struct Field {
        std::string name;
        FieldOptions options;
        ptrdiff_t offset = 0;
        const JsonType* type = nullptr; // none for a getter
        Getter getter = nullptr;
        ResultWriter writeResult = nullptr;
    };

    template <class Self, class T>
    static void WriteResult(const Field& field, Getter getter, const void* record, JsonWriter& writer) {
        const auto& result = (static_cast<const Self*>(record)->*reinterpret_cast<T (Self::*)() const>(getter))();
        WriteValue(field, JsonTypeOf<std::remove_cvref_t<T>>::value, &result, writer);
    }
    static void WriteValue(const Field& field, const JsonType& type, const void* value, JsonWriter& writer);
    Field& AddNamed(const char* name, Extras extras);
    void AddField(const char* name, ptrdiff_t offset, const JsonType& type, Extras extras);
    void AddGetter(const char* name, Getter getter, ResultWriter writeResult, Extras extras);
    const Field* FindReadable(const std::string& name) const;

    std::vector<Field> fields_;
    FieldOptions options_;
};

/// Leads to the field list of T wherever that stands.
template <class T>
struct RecordOf {};

template <class T>
concept ListedRecord = requires(const RecordOf<T>* type, RecordTable& table) { ListFields(type, table); };

template <ListedRecord T>
struct JsonTypeOf<T> {
    static const RecordTable& Table() {
        static const RecordTable table(
            [](RecordTable& made) { ListFields(static_cast<const RecordOf<T>*>(nullptr), made); });
        return table;
    }
    static void Read(void* value, const Json& json) { Table().Read(value, json); }
    static void Write(const void* value, JsonWriter& writer, FieldOptions) { Table().Write(value, writer); }
    static constexpr JsonType value{Read, Write};
};

}

#define RECORD(Type, ...) RECORD_LIST_(Type, , __VA_ARGS__)
#define RECORD_OF(Type, Base, ...) \
    RECORD_LIST_(Type, ListFields<Self>(static_cast<const ::engine::RecordOf<Base>*>(nullptr), table);, __VA_ARGS__)

// A template, so that files which only include the record don't pay for its table.
#define RECORD_LIST_(Type, listBase, ...)                                                          \
    template <class Self = RECORD_NAME_(Type)>                                                     \
    void ListFields(const ::engine::RecordOf<RECORD_NAME_(Type)>*, ::engine::RecordTable& table) { \
        using enum ::engine::FieldOption;                                                          \
        listBase table.SetOptions({RECORD_OPTIONS_(Type)});                                        \
        EACH(RECORD_FIELD_, __VA_ARGS__)                                                           \
    }

#define RECORD_FIELD_(item) RECORD_CHOOSE_(item, RECORD_FIELD_WITH_, RECORD_FIELD_PLAIN_)(item)
#define RECORD_FIELD_PLAIN_(field) table.template Add<Self>(#field, &Self::field);
#define RECORD_FIELD_WITH_(item) RECORD_FIELD_EXTRAS_ item
#define RECORD_FIELD_EXTRAS_(field, ...) table.template Add<Self>(#field, &Self::field, {__VA_ARGS__});

#define RECORD_NAME_(Type) RECORD_CHOOSE_(Type, RECORD_FIRST_, RECORD_WHOLE_)(Type)
#define RECORD_OPTIONS_(Type) RECORD_CHOOSE_(Type, RECORD_REST_, RECORD_NOTHING_)(Type)
#define RECORD_WHOLE_(Type) Type
#define RECORD_NOTHING_(Type)
#define RECORD_FIRST_(item) RECORD_FIRST_OF_ item
#define RECORD_FIRST_OF_(first, ...) first
#define RECORD_REST_(item) RECORD_REST_OF_ item
#define RECORD_REST_OF_(first, ...) __VA_ARGS__

// Gives the first choice for an item in brackets, else the second.
#define RECORD_CHOOSE_(item, inBrackets, plain) RECORD_THIRD_(RECORD_BRACKETS_ item, inBrackets, plain, )
#define RECORD_BRACKETS_(...) ,
#define RECORD_THIRD_(...) RECORD_THIRD_OF_(__VA_ARGS__)
#define RECORD_THIRD_OF_(a, b, c, ...) c
