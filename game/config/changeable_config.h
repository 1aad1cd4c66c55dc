// Lays the texts of the remote settings over those that were shipped. Holders of tables don't call it themselves: see
// ReadConfig. It fetches nothing yet and knows no test groups.
#pragma once

#include "game/core/singletons.h"

namespace config {

class ChangeableConfig : public Singleton<ChangeableConfig> {
public:
    // Keeps the shipped text under its key and answers the text to use; none if key or text is empty.
    Text AddChangeableConfig(TextView key, const Text& value);
    // The remote text of a key, else the shipped one, else none.
    Text GetRemoteStringValue(TextView key) const;
    bool EnableDefaultConfig() const { return true; }

private:
    Map<Text, Text> defaults;
};

}  // namespace config
