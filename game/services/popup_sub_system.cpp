/*
 * Decides after a finished level which prompts to show: to bind an account, to rate the game or to
 * like it. OnGameResReady turns the table's rows into prompts with two rules each, and
 * OnWordLevelFinished tests these against the level counts. A prompt must also pass CanPopUp,
 * which reads the next allowed time and the finished marks from the save; then it goes to
 * UIPopupManager with its priority.
 */
#include "game/services/popup_sub_system.h"

#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/account/account_manager.h"
#include "game/config/table_manager.h"
#include "game/config/tables/global_tables.h"
#include "game/core/debug_util.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/services/ui_popup_manager.h"

namespace services {

namespace prompts {

using Kind = PopupSubSystem::PopupType;
using Frenquency = PopupSubSystem::Frenquency;

// Lies before any real clock time, so it means that a prompt needn't wait.
static DateTime Earliest() { return DateTime::Of(1, 1, 1); }

static void LogUnhandled(TextView operation, Kind kind) {
    DebugUtil::LogError("UI.PopUps.PopupSubSystem.{0}(), unhandled popup type : {1}", operation, kind);
}

static PopupSubSystem::PopupData FromRow(const TableGlobal_Popup& row) {
    // A type other than the two named here becomes LikeUs.
    Kind kind = row.type == "fb_reward" ? Kind::BindFacebook : row.type == "rate_us" ? Kind::RateUs : Kind::LikeUs;
    // Each row gives a rule for the first showing and one for the repeats, both built on
    // first_show_level.
    PopupSubSystem::Condition first{.frenquency = Frenquency::First, .minLevel = row.first_show_level};
    PopupSubSystem::Condition daily{.frenquency = Frenquency::Daily,
                                    .levelGap = row.show_every_level,
                                    .limitPerDay = row.limit_per_day,
                                    .minLevel = row.first_show_level};
    return {kind, {first, daily}, row.priority};
}

static bool Holds(const PopupSubSystem::Condition& rule, int earlierLevels, int levelsToday) {
    // Needs the exact level: with minLevel 5 it holds only when 5 levels came before this one, so
    // at a levelCount of 6.
    if (rule.frenquency == Frenquency::First) return rule.minLevel == earlierLevels;
    // With a gap of 3 it holds after 3, 6 or 9 levels today. A gap of 0 turns the rule off, and
    // has to be tested first because the remainder by zero is undefined.
    return rule.levelGap != 0 && levelsToday % rule.levelGap == 0 && rule.minLevel <= earlierLevels;
}

static DateTime NextTime(Kind kind) {
    StorageGlobal& saved = GetStorage<StorageGlobal>();
    switch (kind) {
        case Kind::LikeUs:
            return {saved.LikeUs.Dt};
        case Kind::RateUs:
            return {saved.RateUs.LastPopUpTime};
        case Kind::BindFacebook:
            // This time is saved as text, the others as milliseconds. Text that can't be read lets
            // the prompt show at once.
            return ParseDateTime(Text(saved.CommonData.LastPopupConnectFacebook), BindingPopupTimeFormat)
                .value_or(Earliest());
    }
    LogUnhandled("_GetNextPopupTime", kind);
    return Earliest();
}

static void SaveNextTime(Kind kind, DateTime time) {
    StorageGlobal& saved = GetStorage<StorageGlobal>();
    if (kind == Kind::LikeUs) saved.LikeUs.Dt = time.ms;
    if (kind == Kind::RateUs) saved.RateUs.LastPopUpTime = time.ms;
    if (kind == Kind::BindFacebook) saved.CommonData.LastPopupConnectFacebook = ToText(time, BindingPopupTimeFormat);
}

}  // namespace prompts

void PopupSubSystem::OnGameResReady() {
    // Adds to what is there, so a second call would double the prompts.
    for (const TableGlobal_Popup& row : TableManager::Instance().GetTable<TableGlobal_Popup>())
        popupCfgs.push_back(prompts::FromRow(row));
}

void PopupSubSystem::OnWordLevelFinished(int levelCount, int todayLevelCount) {
    // Prompts due for the first time are handed over before the daily ones.
    for (Frenquency frenquency : {Frenquency::First, Frenquency::Daily}) {
        auto holds = [&](const Condition& rule) {
            // The count includes the level just finished, and the rules want those before it.
            return rule.frenquency == frenquency && prompts::Holds(rule, levelCount - 1, todayLevelCount);
        };
        for (const PopupData& prompt : popupCfgs)
            if (std::ranges::any_of(prompt.conditions, holds) && CanPopUp(prompt))
                UIPopupManager::Instance().Add({.type = prompt.type, .priority = prompt.priority});
    }
}

bool PopupSubSystem::CanPopUp(const PopupData& data) const {
    // The saved time is compared with the player's local clock; from that very moment on the
    // prompt is allowed.
    if (prompts::NextTime(data.type) > Engine::Current().wallClock.Local()) return false;
    bool isBound = account::AccountManager::Instance().HasBindFacebook();
    switch (data.type) {
        case PopupType::LikeUs:
            // Asks for a like only once the account is bound, and no more after it was given.
            return isBound && !HasFinished(data.type);
        case PopupType::RateUs:
            return !HasFinished(data.type);
        case PopupType::BindFacebook:
            // Goes by the account itself, not by the mark that Finished saves, so an account that
            // is no longer bound brings the prompt back.
            return !isBound;
    }
    return true;
}

void PopupSubSystem::SetNextPopupTime(PopupType pt, DateTime dateTime) {
    // A type without a row in the table is passed over, and its saved time stays.
    if (std::ranges::count(popupCfgs, pt, &PopupData::type) > 0) prompts::SaveNextTime(pt, dateTime);
}

void PopupSubSystem::ClearPopupIntervalTime() {
    // Resets only the waiting; prompts marked as finished stay so.
    for (const PopupData& prompt : popupCfgs) prompts::SaveNextTime(prompt.type, prompts::Earliest());
}

void PopupSubSystem::Finished(PopupType pt) {
    StorageGlobal& saved = GetStorage<StorageGlobal>();
    if (pt == PopupType::LikeUs)
        saved.LikeUs.IsLiked = true;
    else if (pt == PopupType::RateUs)
        saved.RateUs.Finished = true;
    else if (pt == PopupType::BindFacebook)
        saved.CommonData.ConnectFacebook = true;
    else
        prompts::LogUnhandled("Finished", pt);
}

bool PopupSubSystem::HasFinished(PopupType pt) const {
    StorageGlobal& saved = GetStorage<StorageGlobal>();
    if (pt == PopupType::LikeUs) return saved.LikeUs.IsLiked;
    if (pt == PopupType::RateUs) return saved.RateUs.Finished;
    if (pt == PopupType::BindFacebook) return saved.CommonData.ConnectFacebook;
    prompts::LogUnhandled("HasFinished", pt);
    // An unhandled type counts as finished, so the player isn't asked.
    return true;
}

}  // namespace services
