/*
 * Turns records into JSON and back by walking a table of their fields. The list function given to
 * the constructor fills the table once, and Read and Write then reach plain fields by their byte
 * offset in the record. Getters have no type and go out through their own writeResult function.
 * Reading leaves fields without a matching member as they were.
 */
#include "engine/data/Record.h"

#include <algorithm>

#include "engine/text/Strings.h"

namespace engine {

RecordTable::RecordTable(void (*list)(RecordTable& table)) { list(*this); }
RecordTable::~RecordTable() = default;

void RecordTable::SetOptions(Extras extras) {
    // Replaces the earlier options rather than adding to them. A derived record lists its base
    // first, so its own options don't touch the base's fields.
    options_ = {};
    for (const Extra& extra : extras) options_.bits |= extra.options;
}

RecordTable::Field& RecordTable::AddNamed(const char* name, Extras extras) {
    Field& field = fields_.emplace_back(Field{.name = name, .options = options_});
    for (const Extra& extra : extras) {
        if (extra.name) field.name = extra.name;
        // Extras add to the table's options and can't take one away.
        field.options.bits |= extra.options;
    }
    // The reference holds only until the next field is added, as the vector may then move.
    return field;
}
void RecordTable::AddField(const char* name, ptrdiff_t offset, const JsonType& type, Extras extras) {
    Field& field = AddNamed(name, extras);
    field.offset = offset;
    field.type = &type;
}
void RecordTable::AddGetter(const char* name, Getter getter, ResultWriter writeResult, Extras extras) {
    Field& field = AddNamed(name, extras);
    field.getter = getter;
    field.writeResult = writeResult;
}

const RecordTable::Field* RecordTable::FindReadable(const std::string& name) const {
    auto find = [&](auto matches) {
        auto found = std::find_if(fields_.begin(), fields_.end(), [&](const Field& field) {
            return field.type && !field.options.Has(FieldOption::WriteOnly) && matches(field);
        });
        return found == fields_.end() ? nullptr : &*found;
    };
    // An exact name wins over one that differs in case, even if the latter was listed earlier.
    if (const Field* exact = find([&](const Field& field) { return field.name == name; })) return exact;
    return find([&](const Field& field) {
        return !field.options.Has(FieldOption::ExactCase) && EqualsIgnoreCase(field.name, name);
    });
}

void RecordTable::Read(void* record, const Json& json) const {
    const Json::Object& members = ExpectMembers(json);
    for (const auto& [name, member] : members) {
        const Field* field = FindReadable(name);
        // With both "userId" and "USERID" present, the field userId takes the exact one, whichever
        // comes first.
        if (!field || (field->name != name && members.Contains(field->name))) continue;
        void* value = static_cast<char*>(record) + field->offset;
        ReadPart(*field->type, value, member, name, field->options.Has(FieldOption::InText));
    }
}

void RecordTable::WriteValue(const Field& field, const JsonType& type, const void* value, JsonWriter& writer) {
    bool absent = type.absent && type.absent(value);
    if (absent && field.options.Has(FieldOption::OmitAbsent)) return;
    writer.Name(field.name);
    if (absent) return writer.Literal("null");
    if (!field.options.Has(FieldOption::InText)) return type.write(value, writer, field.options);
    // The value is first written as a compact JSON document of its own, then quoted as a string:
    // [1,2] becomes "[1,2]".
    JsonWriter inner;
    type.write(value, inner, field.options);
    writer.Text(inner.Take());
}

void RecordTable::Write(const void* record, JsonWriter& writer) const {
    writer.BeginObject();
    for (const Field& field : fields_) {
        if (field.options.Has(FieldOption::ReadOnly)) continue;
        if (field.type)
            WriteValue(field, *field.type, static_cast<const char*>(record) + field.offset, writer);
        else
            field.writeResult(field, field.getter, record, writer);
    }
    writer.EndObject();
}

}
