/*
 * Runs the game server as a child process for as long as a LocalServer lives. The constructor
 * builds the command line, sets the shared clock, spawns the child between two pipes and waits for
 * the address that it prints as its first line. The write end of the child's input stays open as a
 * lifeline: End closes it and then waits for the process to go.
 */
#include "game/launch/local_server.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "engine/base/ciphers.h"
#include "engine/base/wall_clock.h"
#include "game/core/settings/configuration_controller.h"

namespace launch {

namespace {

constexpr int ServersClockFile = 3;

// The pointers borrow from `words`, which must outlive the spawn; the null marks the end of the
// list.
std::vector<char*> WordsForSpawn(const List<Text>& words) {
    std::vector<char*> pointers;
    for (const Text& word : words) pointers.push_back(const_cast<char*>(word.Chars()));
    pointers.push_back(nullptr);
    return pointers;
}

// Answers the process, or 0. Ctrl-C is not for it: the game may still want to upload when it ends.
int SpawnBetweenPipes(const List<Text>& command, const List<Text>& environment, int input, int output, int clock) {
    posix_spawn_file_actions_t pipes;
    posix_spawn_file_actions_init(&pipes);
    posix_spawn_file_actions_adddup2(&pipes, input, STDIN_FILENO);
    posix_spawn_file_actions_adddup2(&pipes, output, STDOUT_FILENO);
    // Last, as a pipe's end may itself have this number and must be copied before it is
    // overwritten.
    posix_spawn_file_actions_adddup2(&pipes, clock, ServersClockFile);
    posix_spawnattr_t ownGroup;
    posix_spawnattr_init(&ownGroup);
    // The group in fresh attributes is 0, which makes the child lead a group of its own.
    posix_spawnattr_setflags(&ownGroup, POSIX_SPAWN_SETPGROUP);

    pid_t process = 0;
    int failure = posix_spawn(&process, command[0].Chars(), &pipes, &ownGroup, WordsForSpawn(command).data(),
                              WordsForSpawn(environment).data());
    posix_spawnattr_destroy(&ownGroup);
    posix_spawn_file_actions_destroy(&pipes);
    return failure ? 0 : process;
}

Text FirstLineOfPipe(int pipe) {
    std::string line;
    for (char letter; read(pipe, &letter, 1) == 1 && letter != '\n';) line += letter;
    return line;
}

}  // namespace

LocalServer::LocalServer(const Text& folder, const Signer& signer, const List<Text>& words,
                         std::optional<int64_t> firstMs) {
    List<Text> command = {std::filesystem::read_symlink("/proc/self/exe").replace_filename("saffron_server").string()};
    List<Text> environment;
    if (folder.IsNone())
        environment.push_back("SAFFRON_SIGNING_KEY=" + Base64(signer.Key()));
    else
        command.push_back("--folder"), command.push_back(folder);
    for (const Text& word : words) command.push_back(word);
    if (firstMs) command.push_back("--clock"), command.push_back(std::to_string(ServersClockFile));
    SetClock(firstMs.value_or(SystemClock().UtcMs()));

    int input[2], output[2];
    if (pipe2(input, O_CLOEXEC) != 0 || pipe2(output, O_CLOEXEC) != 0) throw Error("There is no pipe for the server");
    process = SpawnBetweenPipes(command, environment, input[0], output[1], clock.File());
    lifeline = input[1];
    close(input[0]);
    // While the game held this end too, a server that dies without a word would leave the read
    // below waiting forever.
    close(output[1]);
    address = FirstLineOfPipe(output[0]);
    close(output[0]);
    // An empty line means that the server ended first. The destructor doesn't run after a throw
    // here, hence End.
    if (!address.IsEmpty()) return;
    End();
    throw Error("The local server did not start; --offline plays without it");
}

LocalServer::~LocalServer() { End(); }

void LocalServer::End() {
    close(lifeline);
    if (process != 0) waitpid(process, nullptr, 0);
}

void LocalServer::Introduce() const {
    ConfigurationController& build = ConfigurationController::Instance();
    build.API_Server_URL_Beta = address;
    build.Res_Server_URL_Beta = address + "/resources/";
    build.SocialPicturesURL = address + "/pictures";
}

}  // namespace launch
