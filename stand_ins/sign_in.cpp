/*
 * Plays two sign-ins with a fixed cast of people. The social network keeps the chosen id in the
 * preferences, and Token, RefreshToken and Ask each look it up again through LoggedIn, so they
 * have nothing to give before a LogIn. The system's sign-in stores nothing: SignIn answers with
 * the whole credential, and StateOf goes by the id alone. The signer makes the identity tokens of
 * both.
 */
#include "stand_ins/sign_in.h"

#include "engine/base/calendar.h"
#include "engine/base/format.h"
#include "engine/base/preferences.h"
#include "engine/base/strings.h"
#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "stand_ins/sheet.h"

namespace stand_ins {

namespace {

// The views point at literals, so the tables can be constexpr; Account() makes the texts that an
// answer can own. The friends have no email.
struct DemoPerson {
    TextView id, name, email{};
    OutsideAccount Account() const { return {Text(id), Text(name), Text(email)}; }
};

constexpr DemoPerson SocialAccounts[] = {{"1001", "Mara Lind", "mara@saffron.example"},
                                         {"1002", "Jun Okada", "jun@saffron.example"}};
constexpr DemoPerson Friends[] = {{"2001", "Odile"}, {"2002", "Tomas"}, {"2003", "Priya"}, {"2004", "Kofi"}};
constexpr DemoPerson SystemAccount = {"3001", "Ines Duarte", "ines@saffron.example"};

// Only who it is lies on the disk; the token is made anew whenever it is asked for.
constexpr TextView SocialAccountKey = "StandIn.SocialAccount";

// Points into SocialAccounts, so the result stays valid for the whole run. It is null when the
// stored id is nobody's in that table, so an id that has been taken out of the table counts as
// logged out.
const DemoPerson* LoggedIn() {
    Text id = Engine::Current().preferences.GetText(SocialAccountKey);
    for (const DemoPerson& person : SocialAccounts)
        if (id == person.id) return &person;
    return nullptr;
}

Task<SocialAnswer> Answered(Text body) {
    return AnswerNextFrame(SocialAnswer{.outcome = SocialAnswer::Done, .body = std::move(body)});
}
// Sets only the error and leaves the outcome at the default of SocialAnswer.
Task<SocialAnswer> Failed(Text error) { return AnswerNextFrame(SocialAnswer{.error = std::move(error)}); }

// The JSON is joined by hand and nothing is escaped, so names and ids in the tables must have no
// quotes or backslashes. The first entry comes out as {"id":"2001","name":"Odile"}. Ask builds its
// answer for "me" in the same way.
Text FriendsJson() {
    List<Text> entries;
    for (const DemoPerson& person : Friends)
        entries.push_back(Text("{\"id\":\"") + person.id + "\",\"name\":\"" + person.name + "\"}");
    return "{\"data\":[" + Join(entries, ",") + "]}";
}

Task<SocialAnswer> ChooseSocialAccount() {
    SheetContent content{.title = "Social login",
                         .icon = "heads/couple",
                         .text =
                             "No real network is asked. Choose a demo account: another --device that chooses the "
                             "same one finds this progress."};
    // The buttons follow the order of the table, so the choice is an index into it: the second
    // button gives 1 and stores "1002".
    for (const DemoPerson& person : SocialAccounts) content.choices.emplace_back(person.name);
    int choice = co_await Sheet::Open(content)->Choice();
    // Nothing has been written yet, so cancelling keeps an earlier login.
    if (choice == Sheet::Left) co_return SocialAnswer{.outcome = SocialAnswer::Cancelled};
    Engine::Current().preferences.SetText(SocialAccountKey, Text(SocialAccounts[choice].id));
    co_return SocialAnswer{.outcome = SocialAnswer::Done};
}

}  // namespace

// Signs anew at each call and counts the expiry from now, so a later call gives a later expiry.
// The permissions are the same whatever LogIn was asked for.
std::optional<SocialToken> DemoSocialNetwork::Token() const {
    const DemoPerson* person = LoggedIn();
    if (!person) return {};
    return SocialToken{.text = signer.SignInToken(SignInKind::Social, person->Account()),
                       .userId = Text(person->id),
                       .expiresUtcMs = Engine::Current().wallClock.UtcMs() + DayMs,
                       .permissions = {"public_profile", "email", "user_friends"}};
}

Task<SocialAnswer> DemoSocialNetwork::LogIn(const List<Text>&) { return ChooseSocialAccount(); }
// There is nothing to renew, as Token() signs a new one each time. This only checks that somebody
// is logged in.
Task<SocialAnswer> DemoSocialNetwork::RefreshToken() { return LoggedIn() ? Answered("") : Failed("not logged in"); }
void DemoSocialNetwork::LogOut() { Engine::Current().preferences.Delete(SocialAccountKey); }

Task<SocialAnswer> DemoSocialNetwork::Ask(const GraphRequest& request) {
    const DemoPerson* person = LoggedIn();
    if (!person) return Failed("not logged in");
    if (request.isPost) return Failed("nothing was sent");
    // Cuts the path down to its bare name: "/me?fields=id" loses its slash, then all from the
    // question mark on, and leaves "me". Without a question mark, find gives npos and substr keeps
    // the whole. The fields asked for are lost with the query, so "me" always answers with id,
    // name and email.
    TextView path = request.path;
    if (path.starts_with('/')) path.remove_prefix(1);
    path = path.substr(0, path.find('?'));
    if (path == "me/friends") return Answered(FriendsJson());
    if (path != "me") return Failed("the stand-in knows only \"me\" and \"me/friends\"");
    return Answered(Text("{\"id\":\"") + person->id + "\",\"name\":\"" + person->name + "\",\"email\":\"" +
                    person->email + "\"}");
}

Task<SocialAnswer> DemoSocialNetwork::ShareLink(const Text&) { return Failed("nothing was sent"); }
Task<SocialAnswer> DemoSocialNetwork::SendAppRequest(const Text&, const List<Text>&) {
    return Failed("nothing was sent");
}

// AskPlayer takes the request by value, because its nonce and state are read only after the player
// has chosen, when the caller's reference may no longer hold.
Task<SystemCredential> DemoSystemSignIn::SignIn(const SignInRequest& request) { return AskPlayer(request); }

Task<SystemCredential> DemoSystemSignIn::AskPlayer(SignInRequest request) {
    SheetContent content{.title = "System sign-in",
                         .icon = "icons/old_key",
                         .text =
                             "No real account is asked. Every --device that signs in as the demo account finds "
                             "the same progress.",
                         .choices = {Text(SystemAccount.name)}};
    if (co_await Sheet::Open(content)->Choice() == Sheet::Left)
        co_return SystemCredential{.outcome = SocialAnswer::Cancelled};
    OutsideAccount account = SystemAccount.Account();
    // The nonce and the state come back as they were given, so that the caller can match the
    // answer to its request.
    co_return SystemCredential{.outcome = SocialAnswer::Done,
                               .userId = account.id,
                               .fullName = account.name,
                               .email = account.email,
                               .identityToken = signer.SignInToken(SignInKind::System, account),
                               .authorisationCode = "demo",
                               .nonce = request.nonce,
                               .state = request.state};
}

// No sign-in is remembered, so the demo account is Authorised even before the first SignIn, and
// every other id is NotFound.
Task<std::optional<CredentialState>> DemoSystemSignIn::StateOf(const Text& userId) {
    return AnswerNextFrame(
        std::optional(userId == SystemAccount.id ? CredentialState::Authorised : CredentialState::NotFound));
}

}  // namespace stand_ins
