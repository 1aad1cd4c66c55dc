// The chat with support. Nobody sits at this end: a player's first message gets one reply, which says so.
#include "engine/base/strings.h"
#include "game/net/messages/user_complain.h"
#include "server/endpoint.h"

namespace server {

// GameServer runs such scripts at each start, hence IF NOT EXISTS. The column unread is set for
// replies alone, until the player lists the chat.
TABLES(R"(
    CREATE TABLE IF NOT EXISTS chat (id INTEGER PRIMARY KEY, player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
                                     message BLOB NOT NULL, unread INTEGER NOT NULL);
    CREATE INDEX IF NOT EXISTS chat_of_player ON chat (player))")

constexpr size_t LongestChatText = 2000;
constexpr const char* AutomaticReply =
    "Thank you for writing! This is an automatic answer: your message is stored, but this server runs on your own "
    "machine and nobody reads along.";

// Enciphered, since it may hold an e-mail address.
static void AddToChat(Call& call, UserComplainMessage message, UserComplainMessage::MessageType type) {
    // Whatever the client wrote into these three fields is overwritten, so a message can't claim
    // another player, time or type.
    message.playerId = call.player;
    message.createdAt = call.now;
    message.messageType = type;
    call.db.Run("INSERT INTO chat (player, message, unread) VALUES (?, ?, ?)", call.player,
                call.Encipher(message.Encode()), type == UserComplainMessage::MessageType::Reply);
}

ENDPOINT(SendUserComplainMessage) {
    // Counted in UTF-16 units, so an emoji outside the basic plane takes two of the 2000. A
    // missing message counts as length 0 and is refused, which is why it can be dereferenced
    // below.
    size_t length = request.message ? ToUtf16(request.message->message).size() : 0;
    if (length == 0 || length > LongestChatText) throw Refusal{ErrorCode::ParameterError, "no text, or too long a one"};

    // This has to be asked before the message is stored, or its own row would be found and no
    // reply would ever be sent.
    bool isFirst = !call.db.First("SELECT 1 FROM chat WHERE player = ? LIMIT 1", call.player);
    AddToChat(call, *request.message, UserComplainMessage::MessageType::Complain);
    if (!isFirst) return {};
    UserComplainMessage reply;
    reply.message = AutomaticReply;
    AddToChat(call, reply, UserComplainMessage::MessageType::Reply);
    return {};
}

ENDPOINT(ListUserComplainMessage) {
    SListUserComplainMessage answer;
    // Ids grow with each insertion, so a complaint comes before the automatic reply to it, though
    // both bear the same time.
    for (const Database::Row& row : call.db.Rows("SELECT message FROM chat WHERE player = ? ORDER BY id", call.player))
        answer.messages.push_back(*Decode<UserComplainMessage>(call.Decipher(row.Content(0))));
    // Listing counts as reading: from here on CheckUserComplainMessage answers false, until
    // another reply is stored.
    call.db.Run("UPDATE chat SET unread = 0 WHERE player = ? AND unread", call.player);
    return answer;
}

ENDPOINT(CheckUserComplainMessage) {
    SCheckUserComplainMessage answer;
    answer.result = call.db.First("SELECT 1 FROM chat WHERE player = ? AND unread", call.player).has_value();
    return answer;
}

// One of the common questions asks for the deletion of the account, which the player has yet to confirm.
ENDPOINT(AutoSendUserComplainMessage) {
    auto questions = call.data.ReadJson<Map<Text, uint32_t>>("support.json");
    // An id of 0 never counts as the deletion question, whatever support.json holds.
    if (request.id != 0 && request.id == questions.Get("deletionQuestion")) {
        call.db.Run("REPLACE INTO asked_deletions VALUES (?)", call.player);
        // Asking anew clears an earlier refusal of the same player.
        call.db.Run("DELETE FROM refused_deletions WHERE player = ?", call.player);
    }
    SAutoSendUserComplainMessage answer;
    // The id goes back unchanged, whether or not it was the deletion question.
    answer.id = request.id;
    return answer;
}

}  // namespace server
