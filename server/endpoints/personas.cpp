// One record of each player's device and account, as the game last told it.
#include "game/net/messages/personas_api.h"
#include "server/endpoint.h"

namespace server {

// Keeps one enciphered record a player: UpdatePersonas encodes, enciphers and replaces it, and
// GetPersonas takes the same steps backwards. Both set playerId from the call, so an id that the
// game sent has no effect.
TABLES(R"(
    CREATE TABLE IF NOT EXISTS personas (player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE,
                                         record BLOB NOT NULL))")

ENDPOINT(GetPersonas) {
    SGetPersonas answer;
    if (auto row = call.db.First("SELECT record FROM personas WHERE player = ?", call.player))
        answer.personas = Decode<Personas>(call.Decipher(row->Content(0)));
    // Needed also without a row: a new player gets a record with just his id.
    answer.personas.Make().playerId = uint64_t(call.player);
    return answer;
}

ENDPOINT(UpdatePersonas) {
    if (!request.personas) throw Refusal{ErrorCode::ParameterError, "the record is missing"};
    SUpdatePersonas answer;
    answer.personas = request.personas;
    answer.personas->playerId = uint64_t(call.player);
    call.db.Run("REPLACE INTO personas VALUES (?, ?)", call.player, call.Encipher(answer.personas->Encode()));
    return answer;
}

}  // namespace server
