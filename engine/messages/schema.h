// Schema files as a whole. Their messages need no loading; what goes with them may.
#pragma once

#include "engine/base/text.h"

namespace engine {

// Code that runs once, when a schema file is loaded, such as adding the addresses of its requests to a table:
//
//     static SchemaHook hook("net/mail.proto", [] { AddAddress("CListMail", "/mail"); });
struct SchemaHook {
    SchemaHook(const char* file, void (*run)());
    const char* file;
    void (*run)();
    SchemaHook* next;
};

// Run what waits for this schema file; nothing the second time.
void LoadSchema(TextView file);

}  // namespace engine
