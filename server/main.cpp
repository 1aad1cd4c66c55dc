// The local server as a program. It prints its address when it listens, and ends when its standard input does.
#include <sys/stat.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>

#include "engine/base/ciphers.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/base/wall_clock.h"
#include "engine/platform/shared_clock.h"
#include "server/calendar.h"
#include "server/listener.h"

namespace server {

namespace {

constexpr const char* Usage =
    "Usage: saffron_server [--folder DIR] [--port N] [--clock FILE] [--day N] [--event KIND [--phase claim]]\n"
    "                      [--fault FAULT]...\n"
    "    --folder DIR   of the database and the signing key; without one nothing is kept, and the key is\n"
    "                   SAFFRON_SIGNING_KEY (Base64) or a new one\n"
    "    --port N       on 127.0.0.1; else a free one\n"
    "    --clock FILE   the number of an open file in which its starter sets the time; else the machine's counts\n"
    "    --day N        its clock is so many days ahead\n"
    "    --event KIND   in place of the calendar, one event of that kind that began an hour ago\n"
    "    --phase claim  or that ended an hour ago\n"
    "    --fault FAULT  {0}";

struct Options {
    // None, which is not the same as a folder with an empty name, selects the database in memory
    // and the key from the environment.
    Text folder;
    // An event of 0 leaves the calendar as the data files have it.
    int port = 0, daysAhead = 0, event = 0;
    std::optional<int> clockFile;
    EventPhase phase = EventPhase::Running;
    List<Text> faults;
};

// Words come in pairs of option and value. A last option without its value gets an empty one,
// matches no branch and ends in the usage text, as does a number that can't be parsed.
Options ReadOptions(const List<Text>& words) {
    Options options;
    for (int i = 0; i < words.size(); i += 2) {
        Text value = i + 1 < words.size() ? words[i + 1] : Text();
        std::optional<int> number = ParseInt(value);
        if (words[i] == "--folder" && !value.IsEmpty())
            options.folder = value;
        else if (words[i] == "--fault" && !value.IsEmpty())
            options.faults.push_back(value);
        else if (words[i] == "--port" && number)
            options.port = *number;
        else if (words[i] == "--clock" && number)
            options.clockFile = number;
        else if (words[i] == "--day" && number)
            options.daysAhead = *number;
        else if (words[i] == "--event" && number)
            options.event = *number;
        else if (words[i] == "--phase" && value == "claim")
            options.phase = EventPhase::Claim;
        else
            throw Error(Format(Usage, Faults::Usage));
    }
    return options;
}

Signer SignerFor(const Options& options) {
    if (!options.folder.IsNone()) return Signer::In(options.folder);
    std::optional<Bytes> given = FromBase64(Text(std::getenv("SAFFRON_SIGNING_KEY")));
    // A key that can't be decoded or is empty is passed over without a message, and a new one
    // takes its place.
    return given && !given->empty() ? Signer(*given) : Signer();
}

[[noreturn]] void Run(const Options& options) {
    SystemClock clock;
    std::optional<SharedClock> told;
    if (options.clockFile) told.emplace(*options.clockFile);
    // Called anew for each reading, so a change in the shared clock takes effect at once. It holds
    // references to the two clocks and the options, which must outlive the server.
    GameServer server({.now = [&] { return (told ? told->UtcMs() : clock.UtcMs()) + options.daysAhead * DayMs; },
                       .folder = options.folder,
                       .signer = SignerFor(options)});
    // Faults and the event are set before the listener exists, so the very first request meets
    // them. A wrong description throws from here and ends the program with status 1.
    for (const Text& fault : options.faults) server.faults.Add(fault);
    if (options.event)
        ListOnly(server.data, {RunInPhase(server.data, options.event, options.phase, server.setup.now())});
    Listener listener(server, options.port, ProgramFolder() + "/resources");
    std::puts(listener.Address().Chars());
    // Into a pipe, stdout is buffered in full; without the flush, a starter that waits for the
    // address would not get it.
    std::fflush(stdout);

    // What is read doesn't matter. The loop ends when the other end of the pipe closes, which the
    // system sees to even if the starter crashes.
    for (char ignored; read(STDIN_FILENO, &ignored, 1) > 0;) {
    }
    // Nobody is left to wait for: the database takes this as it takes a crash.
    _exit(0);
}

}  // namespace

}  // namespace server

int main(int argc, char** argv) {
    // Writing to a connection that the client has closed would otherwise kill the process; now the
    // write just fails.
    std::signal(SIGPIPE, SIG_IGN);
    // Files made from here on, such as the database, are open to their owner alone.
    umask(077);
    engine::SetLogTarget(engine::ConsoleLog());
    try {
        engine::List<engine::Text> words;
        for (int i = 1; i < argc; ++i) words.push_back(argv[i]);
        server::Run(server::ReadOptions(words));
    } catch (const engine::Error& error) {
        // Reached by wrong options and by failures to start, such as a port already in use. Run
        // itself never returns.
        std::fprintf(stderr, "%s\n", error.Message().Chars());
        return 1;
    }
}
