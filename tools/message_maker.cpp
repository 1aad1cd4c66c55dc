// Makes plain C++ structs and their tables of fields from schema files (proto3):
//
//     message_maker --messages_out=NAMESPACE:FOLDER -I ROOT ROOT/net/mail.proto
//
// writes FOLDER/net/mail.h and FOLDER/net/mail.cpp. The reader, and so every check of the schema itself, is the
// library's.
#include <google/protobuf/compiler/code_generator.h>
#include <google/protobuf/compiler/command_line_interface.h>
#include <google/protobuf/descriptor.h>
#include <google/protobuf/descriptor.pb.h>
#include <google/protobuf/io/printer.h>
#include <google/protobuf/io/zero_copy_stream.h>

#include <algorithm>
#include <memory>
#include <set>

namespace {

using namespace google::protobuf;

std::string Replaced(std::string text, char from, char to) {
    std::replace(text.begin(), text.end(), from, to);
    return text;
}

// Words of the language and a macro that every system header brings along.
bool IsReserved(const std::string& name) {
    static const std::set<std::string> words = {
        "alignas",   "alignof",  "and",      "asm",     "auto",    "bool",     "break",    "case",    "catch",
        "char",      "class",    "compl",    "concept", "const",   "continue", "decltype", "default", "delete",
        "do",        "double",   "else",     "enum",    "errno",   "explicit", "export",   "extern",  "false",
        "float",     "for",      "friend",   "goto",    "if",      "inline",   "int",      "long",    "mutable",
        "namespace", "new",      "noexcept", "not",     "nullptr", "operator", "or",       "private", "protected",
        "public",    "register", "requires", "return",  "short",   "signed",   "sizeof",   "static",  "struct",
        "switch",    "template", "this",     "throw",   "true",    "try",      "typedef",  "typeid",  "typename",
        "union",     "unsigned", "using",    "virtual", "void",    "volatile", "while",    "xor"};
    return words.count(name);
}

// "mail_id" becomes mailId.
std::string MemberName(const std::string& schemaName) {
    // Underscores are dropped and the letter after one becomes a capital; the very first letter is
    // made small, so "MailId" gives mailId as well. A reserved name gets an underscore at its end:
    // "default" becomes default_.
    std::string name;
    bool startsWord = false;
    for (char c : schemaName) {
        if (c != '_') name += startsWord ? toupper(c) : name.empty() ? tolower(c) : c;
        startsWord = c == '_';
    }
    return IsReserved(name) ? name + '_' : name;
}

// "PLATFORM_GOOGLE" of the enumeration Platform becomes Google: the enumeration's own name is dropped from the front,
// and capitals start a word or follow a digit.
std::string EnumeratorName(const EnumValueDescriptor& value) {
    // Walks along both names at once, ignoring case and skipping underscores in the value's name,
    // so that MAIL_KIND_NEW matches the enumeration MailKind.
    std::string prefix = value.type()->name(), rest = value.name();
    size_t matched = 0, used = 0;
    while (matched < prefix.size() && used < rest.size())
        if (rest[used] == '_')
            ++used;
        else if (tolower(rest[used]) == tolower(prefix[matched]))
            ++used, ++matched;
        else
            break;
    size_t start = rest.find_first_not_of('_', used);
    // The front is dropped only if the whole name of the enumeration matched, something is left,
    // and an underscore parts the two. With Platform, PLATFORMS keeps its front, and so does a
    // bare PLATFORM.
    if (matched == prefix.size() && start != std::string::npos && (start > used)) rest = rest.substr(start);

    std::string name;
    char previous = '_';
    for (char c : rest) {
        // A letter after a small one stays as it is, which keeps the humps of "NewMail"; after a
        // capital it is made small, so GOOGLE becomes Google. LEVEL_2X gives Level2X.
        if (c != '_') name += previous == '_' || isdigit(previous) ? toupper(c) : islower(previous) ? c : tolower(c);
        previous = c;
    }
    // What is left may begin with a digit, which no C++ name can: SIZE_2X of Size becomes _2X.
    // Other names begin with a capital, so they can't be one of the reserved words.
    return isdigit(name[0]) ? '_' + name : name;
}

// Types inside a message stand beside it, so that types can name each other in any order.
template <class Descriptor>
std::string TypeName(const Descriptor* type) {
    // The package and its dot are cut off, then the dots between nested types become underscores:
    // in package game.mail, game.mail.Letter.Line becomes Letter_Line.
    const std::string& package = type->file()->package();
    return Replaced(package.empty() ? type->full_name() : type->full_name().substr(package.size() + 1), '.', '_');
}

// Generate sets it before anything is written. Imported types are named in this namespace too,
// whatever package they come from.
std::string typesSpace;  // the namespace of this run's types

// For a member's type: a type inside its message may have the same name.
template <class Descriptor>
std::string FullTypeName(const Descriptor* type) {
    // The leading colons make the lookup start at the global namespace, past any alias that the
    // struct itself declares.
    return "::" + typesSpace + "::" + TypeName(type);
}

// Goes by the type in the schema and not by the C++ type: int32, sint32 and sfixed32 are all
// int32_t in memory, but each has its own encoding on the wire.
const char* KindOf(const FieldDescriptor& field) {
    switch (field.type()) {
        case FieldDescriptor::TYPE_INT32:
            return "Int32";
        case FieldDescriptor::TYPE_INT64:
            return "Int64";
        case FieldDescriptor::TYPE_UINT32:
            return "Uint32";
        case FieldDescriptor::TYPE_UINT64:
            return "Uint64";
        case FieldDescriptor::TYPE_SINT32:
            return "Sint32";
        case FieldDescriptor::TYPE_SINT64:
            return "Sint64";
        case FieldDescriptor::TYPE_FIXED32:
            return "Fixed32";
        case FieldDescriptor::TYPE_FIXED64:
            return "Fixed64";
        case FieldDescriptor::TYPE_SFIXED32:
            return "Sfixed32";
        case FieldDescriptor::TYPE_SFIXED64:
            return "Sfixed64";
        case FieldDescriptor::TYPE_BOOL:
            return "Bool";
        case FieldDescriptor::TYPE_ENUM:
            return "Enum";
        case FieldDescriptor::TYPE_FLOAT:
            return "Float";
        case FieldDescriptor::TYPE_DOUBLE:
            return "Double";
        case FieldDescriptor::TYPE_STRING:
            return "Text";
        case FieldDescriptor::TYPE_BYTES:
            return "Bytes";
        default:
            return "Message";
    }
}

// Here the types that differ just on the wire fall together. Text and bytes share one C++ type in
// the library, so the last case must ask for the schema's type to tell them apart.
std::string ValueType(const FieldDescriptor& field) {
    switch (field.cpp_type()) {
        case FieldDescriptor::CPPTYPE_INT32:
            return "int32_t";
        case FieldDescriptor::CPPTYPE_INT64:
            return "int64_t";
        case FieldDescriptor::CPPTYPE_UINT32:
            return "uint32_t";
        case FieldDescriptor::CPPTYPE_UINT64:
            return "uint64_t";
        case FieldDescriptor::CPPTYPE_BOOL:
            return "bool";
        case FieldDescriptor::CPPTYPE_FLOAT:
            return "float";
        case FieldDescriptor::CPPTYPE_DOUBLE:
            return "double";
        case FieldDescriptor::CPPTYPE_ENUM:
            return FullTypeName(field.enum_type());
        case FieldDescriptor::CPPTYPE_MESSAGE:
            return FullTypeName(field.message_type());
        default:
            return field.type() == FieldDescriptor::TYPE_BYTES ? "engine::Bytes" : "engine::Text";
    }
}

// The library describes a map field as a list of entry messages with a key and a value. For
// map<int32, string> this gives "int32_t, engine::Text", which serves as template arguments both
// for the member and for its operations.
std::string MapTypes(const FieldDescriptor& field) {
    return ValueType(*field.message_type()->map_key()) + ", " + ValueType(*field.message_type()->map_value());
}

// The order of the questions matters: a map also counts as repeated and has a message type, and a
// list of messages has one as well. Asked the other way round, a map would become a list of its
// entries.
std::string MemberType(const FieldDescriptor& field) {
    if (field.is_map()) return "engine::Map<" + MapTypes(field) + ">";
    if (field.is_repeated()) return "engine::List<" + ValueType(field) + ">";
    if (field.message_type()) return "engine::Maybe<" + ValueType(field) + ">";
    return ValueType(field);
}

// What the messages of this program do without; empty when the schema asks for none of it.
std::string Unsupported(const Descriptor& message) {
    for (int i = 0; i < message.field_count(); ++i) {
        const FieldDescriptor& field = *message.field(i);
        const OneofDescriptor* oneOf = field.containing_oneof();
        // Must come before the question about one-ofs: in proto3 the library wraps an optional
        // field in a one-of of its own, and the message below would mislead. The word is refused
        // on messages, too, as those can be absent without it.
        if (field.has_optional_keyword())
            return field.full_name() + ": only messages may be absent; leave out \"optional\"";
        // Proto3 packs such lists by default, so this meets fields that say [packed = false].
        if (field.is_packable() && !field.is_packed())
            return field.full_name() + ": lists of numbers are always packed";
        if (!oneOf) continue;
        if (!field.message_type()) return field.full_name() + ": a one-of takes messages only";
        // OneOfType hands on just the types of the alternatives, without names or numbers, so two
        // of the same type couldn't be told apart.
        for (int k = 0; k < oneOf->field_count(); ++k)
            if (oneOf->field(k) != &field && oneOf->field(k)->message_type() == field.message_type())
                return field.full_name() + ": a one-of takes each type of message once";
    }
    return "";
}

// Writes the header and the source for one schema file. The constructor gathers all messages and
// enumerations, nested ones included, into two flat lists from which both outputs are made. Check
// must have come back empty before anything is written, since the writers rely on what it rules
// out, such as a one-of with numbers in it.
class FileMaker {
public:
    FileMaker(const FileDescriptor& file, const std::string& space) : file(file), space(space) {
        for (int i = 0; i < file.message_type_count(); ++i) Collect(file.message_type(i));
        for (int i = 0; i < file.enum_type_count(); ++i) enums.push_back(file.enum_type(i));
    }

    std::string Check() const {
        if (file.syntax() != FileDescriptor::SYNTAX_PROTO3) return file.name() + ": write syntax = \"proto3\";";
        // Stops at the first message that asks for something unsupported and returns the reason,
        // which begins with the field's full name.
        for (const Descriptor* message : messages)
            if (std::string reason = Unsupported(*message); !reason.empty()) return reason;
        return "";
    }

    void WriteHeader(io::Printer& out) const {
        out.Print(
            "// Made from $file$.\n#pragma once\n\n#include \"engine/messages/enum_names.h\"\n"
            "#include \"engine/messages/message.h\"\n",
            "file", file.name());
        // Each import turns into an include under the same path, so the headers of imported
        // schemas have to be made as well.
        for (int i = 0; i < file.dependency_count(); ++i)
            out.Print("#include \"$header$\"\n", "header", HeaderName(*file.dependency(i)));
        out.Print("\nnamespace $space$ {\n\n", "space", space);
        // Enumerations come first, because structs hold them by value. All structs are then
        // declared before the first is defined, so that members can name a type that follows
        // further down, or their own.
        for (const EnumDescriptor* type : enums) WriteEnum(out, *type);
        for (const Descriptor* message : messages) out.Print("struct $name$;\n", "name", TypeName(message));
        for (const Descriptor* message : messages) WriteStruct(out, *message);
        out.Print("\n}  // namespace $space$\n", "space", space);
    }

    void WriteSource(io::Printer& out) const {
        out.Print(
            "#include \"$header$\"\n\n#include \"engine/messages/message_type.h\"\n\n"
            "#pragma clang diagnostic push\n#pragma clang diagnostic ignored \"-Winvalid-offsetof\"\n\n"
            "namespace $space$ {\n\n",
            "header", HeaderName(file), "space", space);
        for (const EnumDescriptor* type : enums) WriteEnumNames(out, *type);
        for (const Descriptor* message : messages) WriteTable(out, *message);
        // Makes a C++ name of the path: "net/mail-box.proto" gives net_mail_box.
        std::string id = Replaced(Replaced(StripExtension(file.name()), '/', '_'), '-', '_');
        // C++ has no arrays of length zero, so without messages the array is left out and {} is
        // passed on below.
        if (!messages.empty()) {
            out.Print("static const engine::MessageType* const $id$_messages[] = {", "id", id);
            for (const Descriptor* message : messages) out.Print("&$name$::Schema, ", "name", TypeName(message));
            out.Print("};\n");
        }
        out.Print("static engine::SchemaFile $id$_file(\"$file$\", $messages$);\n\n", "id", id, "file", file.name(),
                  "messages", messages.empty() ? "{}" : id + "_messages");
        out.Print("}  // namespace $space$\n\n#pragma clang diagnostic pop\n", "space", space);
    }

    // "net/mail.proto" becomes "net/mail"; a name without a dot stays whole.
    static std::string StripExtension(const std::string& name) { return name.substr(0, name.rfind('.')); }

private:
    static std::string HeaderName(const FileDescriptor& file) { return StripExtension(file.name()) + ".h"; }

    // Goes down into nested types, a message before those inside it. The entry messages that the
    // library makes up for map fields are left out, with all below them, since such fields become
    // engine::Map.
    void Collect(const Descriptor* message) {
        if (message->options().map_entry()) return;
        messages.push_back(message);
        for (int i = 0; i < message->enum_type_count(); ++i) enums.push_back(message->enum_type(i));
        for (int i = 0; i < message->nested_type_count(); ++i) Collect(message->nested_type(i));
    }

    static void WriteEnum(io::Printer& out, const EnumDescriptor& type) {
        out.Print("enum class $name$ : int32_t {\n", "name", TypeName(&type));
        for (int i = 0; i < type.value_count(); ++i)
            out.Print("    $name$ = $number$,\n", "name", EnumeratorName(*type.value(i)), "number",
                      std::to_string(type.value(i)->number()));
        // Declares one overload of EnumTypeOf for each enumeration, so the argument's type alone
        // picks the table; WriteEnumNames writes its body.
        out.Print("};\nconst engine::EnumType& EnumTypeOf($name$);\n\n", "name", TypeName(&type));
    }

    static void WriteStruct(io::Printer& out, const Descriptor& message) {
        out.Print("\nstruct $name$ : engine::Message {\n    static const engine::MessageType Schema;\n", "name",
                  TypeName(&message));
        // Nested types stand outside the struct under their long names; these aliases let code
        // write Letter::Line for Letter_Line.
        for (int i = 0; i < message.enum_type_count(); ++i)
            out.Print("    using $name$ = $type$;\n", "name", message.enum_type(i)->name(), "type",
                      TypeName(message.enum_type(i)));
        for (int i = 0; i < message.nested_type_count(); ++i)
            if (!message.nested_type(i)->options().map_entry())
                out.Print("    using $name$ = $type$;\n", "name", message.nested_type(i)->name(), "type",
                          TypeName(message.nested_type(i)));
        out.Print("    $name$() : engine::Message(Schema) {}\n", "name", TypeName(&message));
        for (int i = 0; i < message.field_count(); ++i) {
            const FieldDescriptor& field = *message.field(i);
            const OneofDescriptor* oneOf = field.containing_oneof();
            // All fields of a one-of share a single member, which is written where the first of
            // them stands and named after the one-of.
            if (oneOf && oneOf->field(0) != &field) continue;
            // In the library's list of C++ types, numbers, bool and enumerations come before
            // strings and messages. Those would start with an undefined value, so they get {} and
            // begin at zero, the default in proto3.
            bool isNumber = !field.is_repeated() && field.cpp_type() < FieldDescriptor::CPPTYPE_STRING;
            out.Print("    $type$ $name$$start$;\n", "type", oneOf ? OneOfType(*oneOf) : MemberType(field), "name",
                      MemberName(oneOf ? oneOf->name() : field.name()), "start", isNumber ? "{}" : "");
        }
        out.Print("};\n");
    }

    // Keeps the order of the schema. The cast-free call of message_type is sound because Check has
    // refused one-ofs with other fields.
    static std::string OneOfType(const OneofDescriptor& oneOf) {
        std::string types;
        for (int i = 0; i < oneOf.field_count(); ++i)
            types += (i ? ", " : "") + FullTypeName(oneOf.field(i)->message_type());
        return "engine::OneOf<" + types + ">";
    }

    // Each value is written with both names, as {1, "PLATFORM_GOOGLE", "Google"}. The table inside
    // the function is static, so the reference that it returns stays valid.
    static void WriteEnumNames(io::Printer& out, const EnumDescriptor& type) {
        out.Print("static constexpr engine::EnumType::Value $name$_values[] = {\n", "name", TypeName(&type));
        for (int i = 0; i < type.value_count(); ++i)
            out.Print("    {$number$, \"$schemaName$\", \"$name$\"},\n", "number",
                      std::to_string(type.value(i)->number()), "schemaName", type.value(i)->name(), "name",
                      EnumeratorName(*type.value(i)));
        out.Print(
            "};\nconst engine::EnumType& EnumTypeOf($name$) {\n    static constexpr engine::EnumType type = "
            "{$name$_values, $count$};\n    return type;\n}\n\n",
            "name", TypeName(&type), "count", std::to_string(type.value_count()));
    }

    static void WriteTable(io::Printer& out, const Descriptor& message) {
        std::vector<const FieldDescriptor*> fields;
        for (int i = 0; i < message.field_count(); ++i) fields.push_back(message.field(i));
        // The table is in order of field numbers, while WriteStruct keeps the order of the schema.
        // As offsets are taken by member name, the two may differ.
        std::sort(fields.begin(), fields.end(), [](auto* a, auto* b) { return a->number() < b->number(); });

        std::string name = TypeName(&message);
        if (!fields.empty()) {
            out.Print("static constexpr engine::MessageField $name$_fields[] = {\n", "name", name);
            for (const FieldDescriptor* field : fields) WriteField(out, name, *field);
            out.Print("};\n");
        }
        // constinit has the compiler insist that the table is filled before any code runs, so
        // objects that are constructed at the program's start can use it, in whatever order their
        // files come.
        out.Print(
            "constinit const engine::MessageType $name$::Schema = {\"$schemaName$\", $fields$, "
            "engine::MakeMessage<$name$>, engine::FreeMessage<$name$>};\n\n",
            "name", name, "schemaName", message.full_name(), "fields", fields.empty() ? "{}" : name + "_fields");
    }

    static void WriteField(io::Printer& out, const std::string& message, const FieldDescriptor& field) {
        const OneofDescriptor* oneOf = field.containing_oneof();
        // For a map, kind, message and enumeration below describe its values; the key gets an
        // entry of its own.
        const FieldDescriptor& value = field.is_map() ? *field.message_type()->map_value() : field;
        // Fields of one one-of all get the offset of their shared member, but keep their own
        // number and name.
        out.Print(
            "    {.number = $number$, .name = \"$name$\", .offset = offsetof($message$, $member$), .kind = "
            "engine::WireKind::$kind$",
            "number", std::to_string(field.number()), "name", field.name(), "message", message, "member",
            MemberName(oneOf ? oneOf->name() : field.name()), "kind", KindOf(value));
        // Designated initializers must follow the order in which the struct declares its members,
        // so these parts can't be swapped freely. A plain single field names no shape and is left
        // with the default.
        if (field.is_map())
            out.Print(", .shape = engine::MessageField::Mapped, .key = engine::WireKind::$key$", "key",
                      KindOf(*field.message_type()->map_key()));
        else if (oneOf || field.is_repeated())
            out.Print(", .shape = engine::MessageField::$shape$", "shape", oneOf ? "OneOfSeveral" : "Repeated");
        if (value.message_type()) out.Print(", .message = &$type$::Schema", "type", TypeName(value.message_type()));
        if (value.enum_type())
            out.Print(", .enumeration = engine::EnumTypeFor<$type$>", "type", TypeName(value.enum_type()));
        // Maps are asked for first here as well, because is_repeated holds for them too.
        if (field.is_map())
            out.Print(", .map = &engine::OperationsOf<$types$>", "types", MapTypes(field));
        else if (field.is_repeated())
            out.Print(", .element = engine::ElementOf<$type$>", "type", ValueType(field));
        out.Print("},\n");
    }

    // Both are references and not copies: the caller must keep file and namespace alive as long as
    // the maker.
    const FileDescriptor& file;
    const std::string& space;
    std::vector<const Descriptor*> messages;  // outer ones first
    std::vector<const EnumDescriptor*> enums;
};

// The library calls Generate for each schema file on the command line, after it has parsed it and
// resolved its imports.
class MessageMaker : public compiler::CodeGenerator {
public:
    bool Generate(const FileDescriptor* file, const std::string& space, compiler::GeneratorContext* context,
                  std::string* error) const override {
        typesSpace = space;
        FileMaker maker(*file, space);
        *error = maker.Check();
        // Returns before any output is opened, so a refused schema leaves no half-written pair;
        // the library reports the text in *error.
        if (!error->empty()) return false;
        std::string name = FileMaker::StripExtension(file->name());
        std::unique_ptr<io::ZeroCopyOutputStream> header(context->Open(name + ".h")),
            source(context->Open(name + ".cpp"));
        // The printers are declared after the streams and so are destroyed before them. That order
        // is needed: a printer gives the unused rest of its buffer back to its stream when it
        // goes.
        io::Printer headerPrinter(header.get(), '$'), sourcePrinter(source.get(), '$');
        maker.WriteHeader(headerPrinter);
        maker.WriteSource(sourcePrinter);
        return true;
    }
};

}  // namespace

int main(int argc, char** argv) {
    MessageMaker maker;
    google::protobuf::compiler::CommandLineInterface commands;
    // In --messages_out=NAMESPACE:FOLDER the part before the colon reaches Generate as `space`,
    // and the library puts the files that are opened there into the folder.
    commands.RegisterGenerator("--messages_out", &maker, "Write plain structs; the parameter is their namespace.");
    return commands.Run(argc, argv);
}
