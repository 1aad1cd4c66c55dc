// The windows before and during a level of the spring day or the summer day: its start, its buff, its pause.
#pragma once

#include "engine/ui/pointer.h"
#include "game/cooking/screens/level_pause_base_controller.h"
#include "game/cooking/start/level_targets.h"
#include "game/events/season_day/tickets/ticket_shop.h"
#include "game/progress/start/level_start_model.h"

namespace events::season_day {

// "Level 3"
Text TitleOfLevel(const SeasonNames& names, const CopyConfig& row);

// What the start window and the failed window have: a <season_day.attempt>.
struct AttemptView : View {
    VIEW(AttemptView, "season_day/attempt")
    Bound<Label> title{this, "Root/Title/Text"};
    Bound<Button> close{this, "Root/CloseButton"}, play{this, "Root/PlayButton"};
    Bound<Node> price{play, "ActivityNode/IconImage"};
    Bound<Node> targets{this, "Root/GameModeGroup"}, tickets{this, "Root/ActivityCurrencyNum"};
    Bound<Node> stars{this, "Root/SummerDayLevelProgress"};
};

// The button takes no ticket: the level does, when it begins.
class TicketStartWindow : public EventWindow, public IResBarHost {
public:
    ResHostUI HostKind() const override { return names.startHost; }
    Ref<Node> GetResTransform(ResourceId) override { return tickets->Icon()->node; }
    Ref<Node> flyParentTransform() override { return node; }

protected:
    explicit TicketStartWindow(const SeasonNames& names) : names(names) {}
    // Without a level it stays as it is.
    void Refresh(const LevelModel* level);

private:
    void PrivateAwake() override;
    void OnPlayClick();
    void StartLevel();

    const SeasonNames& names;
    AttemptView view;
    Ref<TicketResBar> tickets;
    std::optional<LevelTargets> levelTargets;
    std::optional<LevelStartModel> model;
    TouchLock flight;  // of the ticket, in which no other window may open
};

class SpringDayStartUIController : public TicketStartWindow {
    COMPONENT(SpringDayStartUIController)
public:
    SpringDayStartUIController() : TicketStartWindow(OfSpring) {}

    // Of the first level that is not won; nothing opens while the event is closed.
    static void Open();
    // For the developers: the level of that number, from 1.
    static void Debug_OpenSpringDay(int levelNumber);
    static void Debug_OpenSummerDay(int levelNumber);

private:
    static void OpenOn(eRestaurantType type, int levelNumber);
};

class SummerDayStartUIController : public TicketStartWindow {
    COMPONENT(SummerDayStartUIController)
public:
    SummerDayStartUIController() : TicketStartWindow(OfSummer) {}

    // Null for the first level that is not won.
    static void Open(const LevelModel* level);
};

// The level waits for its button.
class SpringDayRandomBuffNoticeController : public UIWindowController {
    COMPONENT(SpringDayRandomBuffNoticeController)
public:
    void Init(LevelCollection& level, Function<void()> closed);
    bool OnBack() override;

private:
    struct NoticeView : View {
        VIEW(NoticeView, "season_day/buff_notice")
        Bound<Image> icon{this, "Root/BuffGroup/__TheTrueIconImage"};
        Bound<Label> value{this, "Root/BuffGroup/__QuantityText"};
        Bound<LocalizeTextMeshUi> description{this, "Root/DescriptionText"};
        Bound<Button> go{this, "Root/BottomBtn"};
    };

    void PrivateAwake() override;

    NoticeView view;
    Function<void()> onClosed;
};

class SummerDayRandomBuffNoticeController : public SpringDayRandomBuffNoticeController {
    COMPONENT(SummerDayRandomBuffNoticeController)
};

// Without a way out: a level that has cost a ticket is played to its end.
class SpringDayPauseController : public LevelPauseBaseController {
    COMPONENT(SpringDayPauseController)
public:
    void Init(Ref<cooking::LevelCollection> lc) override;
    void OnClickClose() override;
    bool OnBack() override;

private:
    Ref<Node> Root() const override { return FindObj("Root"); }
};

class SummerDayPauseController : public SpringDayPauseController {
    COMPONENT(SummerDayPauseController)
};

}  // namespace events::season_day
