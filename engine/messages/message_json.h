// What a message holds, for a reader: {"item":"Coin","amount":50}. Mind what is in it before it goes into a log.
#pragma once

#include "engine/messages/message.h"

namespace engine {

// Fields have the names of the schema, bytes are Base64. Those at their default are left out, but for enumerations.
Text FieldsAsJson(const Message& message);

}  // namespace engine
