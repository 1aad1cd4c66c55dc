// What the game has reported to analytics since the test's game was made, also across restarts. One event is one line:
// its record, then its fields in the order of the schema, enumerations by their value's name alone.
//
//     EXPECT_EQ(Reported("ItemChange Coin"), Lines{"ItemChange Coin amount=50 current=150 PassLevel data1=1011"});
//     EXPECT_EQ(Reported("ShopOpen"), Lines{"GameEvent GameEventShopOpen is_auto=true data1=lobby"});
//     EXPECT_EQ(Reported("LoginFailure"), Lines{"CommonGameEvent LoginFailure params=[NetworkError,no network]"});
#pragma once

#include <string>
#include <vector>

#include "engine/messages/message.h"
#include "game/rooms.h"

namespace analytics {

using Lines = std::vector<std::string>;

// Those that contain the text, oldest first.
Lines Reported(TextView about = {});
// The player's state that went with the latest game event: "diamond=50 coin_1=150 energy=5 ...".
std::string ReportedPlayerState();

// The records themselves, where a line would be too long: ReportedRecords<LevelInfo>().back().levelResult.
List<Maybe<Message>> AllReportedRecords();
template <class Record>
List<Record> ReportedRecords() {
    List<Record> records;
    for (const Maybe<Message>& any : AllReportedRecords())
        if (const Record* record = any->As<Record>()) records.push_back(*record);
    return records;
}

void ForgetReports();
// TestGame calls it at every start.
void KeepReports();

}  // namespace analytics
