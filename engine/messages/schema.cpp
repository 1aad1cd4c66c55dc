#include "engine/messages/schema.h"

#include "engine/base/log.h"
#include "engine/messages/message_fields.h"

namespace engine {

namespace {

// Filled before the program starts, by objects that stay for its whole run.
SchemaFile* firstSchemaFile = nullptr;
SchemaHook* firstSchemaHook = nullptr;

const MessageType* FindMessageType(TextView name) {
    static const std::unordered_map<TextView, const MessageType*> types = [] {
        std::unordered_map<TextView, const MessageType*> all;
        for (SchemaFile* file = firstSchemaFile; file; file = file->next)
            for (const MessageType* type : file->messages) all.emplace(type->name, type);
        return all;
    }();
    auto found = types.find(name);
    return found == types.end() ? nullptr : found->second;
}

}  // namespace

SchemaFile::SchemaFile(const char* name, std::span<const MessageType* const> messages)
    : name(name), messages(messages), next(std::exchange(firstSchemaFile, this)) {}

SchemaHook::SchemaHook(const char* file, void (*run)())
    : file(file), run(run), next(std::exchange(firstSchemaHook, this)) {}

void LoadSchema(TextView name) {
    SchemaFile* file = firstSchemaFile;
    while (file && file->name != name) file = file->next;
    if (!file) return LogError(Text("No schema file ") + name);
    for (SchemaHook* hook = firstSchemaHook; hook; hook = hook->next)
        if (hook->file == name && hook->run) std::exchange(hook->run, nullptr)();
}

Maybe<Message> Decode(TextView name, BytesView bytes) {
    Maybe<Message> message;
    if (const MessageType* type = FindMessageType(name)) {
        MessageAccess::Renew(&message, *type);
        if (!message->Read(bytes)) message = {};
    }
    return message;
}

static const EnumType::Value* FindNumber(const EnumType& type, int number) {
    const EnumType::Value *end = type.values + type.count,
                          *found = std::find_if(type.values, end, [&](auto& value) { return value.number == number; });
    return found == end ? nullptr : found;
}

Text NameOf(const EnumType& type, int number) {
    const EnumType::Value* value = FindNumber(type, number);
    return value ? Text(value->name) : Text(std::to_string(number));
}

Text SchemaNameOf(const EnumType& type, int number) {
    const EnumType::Value* value = FindNumber(type, number);
    return value ? Text(value->schemaName) : Text(std::to_string(number));
}

std::optional<int> NumberOf(const EnumType& type, TextView name) {
    for (int i = 0; i < type.count; ++i)
        if (type.values[i].name == name || type.values[i].schemaName == name) return type.values[i].number;
    return std::nullopt;
}

}  // namespace engine
