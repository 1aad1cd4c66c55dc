/*
 * Fills three developer windows and runs what is pressed in them. In the panel, a group's button
 * calls ShowGroup, a row's button there calls Execute, and Record adds a line to the console on
 * the window. The camera window notes the main camera's state before it touches it, moves it from
 * the buttons, and puts it back in OnCloseWindow. The text window copies the current texts into a
 * list and lets a table view ask for heights, cells and kinds by index. The button and table
 * callbacks hold indexes, so the lists filled in PrivateAwake must keep their order afterwards.
 */
#include "game/debug/menus/debug_panels.h"

#include "engine/assets/template.h"
#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "engine/scene/engine.h"
#include "game/config/table_manager.h"
#include "game/config/texts/locale_config_manager.h"
#include "game/core/debug_util.h"
#include "game/debug/debug_cfg.h"
#include "game/debug/menus/debug_cmd_execute.h"
#include "game/ui/behaviours/hit_areas.h"
#include "game/ui/camera_manager.h"

namespace debug {

// --- the table's rows ------------------------------------------------------------------------------------------------

static Ref<Node> CopyWithTitle(Ref<Node> pattern, const Text& title) {
    // The copy takes the title as its node name too, so a button can be found by what it says; the
    // tour taps "Content/Resources" that way. It is switched on here whatever state the pattern is
    // in.
    Ref<Node> button = pattern->Copy();
    button->SetName(title);
    button->SetActive(true);
    button->Find("Text")->Get<Label>()->text = title;
    return button;
}

// The list of rows stays hidden until a group is chosen, since before that it would hold nothing
// but its pattern.
void UIDebugPanelController::PrivateAwake() {
    view.Bind(node);
    view.rows->SetActive(false);
    BindEvent(view.close, &UIDebugPanelController::Disappear);
    cmds = TableManager::Instance().GetTable<TableGlobal_Debug>();
    // Each TypeText goes in once, however many rows share it, so a group gets one button.
    for (const TableGlobal_Debug& row : cmds)
        if (!types.Contains(row.TypeText)) types.push_back(row.TypeText);
    // Sorted before the buttons are made, because each button keeps its position in this list as
    // its group.
    std::ranges::sort(types, {}, &Text::View);
    for (int group = 0; group < types.size(); ++group)
        BindEvent(CopyWithTitle(view.groupPattern, types[group])->Get<Button>(), [this, group] { ShowGroup(group); });
}

// Rebuilds the row buttons for one group; group is an index into types.
void UIDebugPanelController::ShowGroup(int group) {
    // The exchange leaves rowButtons empty before the loop starts, so the buttons of the earlier
    // group are gone before new ones are added.
    for (Ref<Node> earlier : std::exchange(rowButtons, {})) earlier->DestroyNow();
    for (int index = 0; index < cmds.size(); ++index) {
        if (cmds[index].TypeText != types[group]) continue;
        rowButtons.push_back(CopyWithTitle(view.rowPattern, cmds[index].ButtonText));
        // The index is one into cmds, not into rowButtons: if the group's rows are 4 and 9 of the
        // table, its two buttons run cmds[4] and cmds[9].
        BindEvent(rowButtons.back()->Get<Button>(), [this, index] { Execute(cmds[index]); });
    }
    view.rows->SetActive(true);
}

// Works out the two arguments, then takes one of two ways by CallIdOrName: a number is noted in
// the console, a name is looked up and called.
void UIDebugPanelController::Execute(const TableGlobal_Debug& row) {
    // With InputParamCount 0 the arguments are Param1 and 0; with 1 they are the first input and
    // 0; with 2 they are both inputs. An input that does not parse leaves its optional empty,
    // which fills lack below.
    std::optional<int> first = row.InputParamCount < 1 ? row.Param1 : ParseInt(view.first->Value());
    std::optional<int> second = row.InputParamCount < 2 ? 0 : ParseInt(view.second->Value());
    Text lack = first && second ? Text() : Format("need to input [{0}] args", row.InputParamCount);
    // "12" takes this branch; "0", a negative number, one above 4294967295 or a plain name goes on
    // to the lookup below.
    if (int64_t number = ParseLong(row.CallIdOrName).value_or(0); number > 0 && number <= UINT32_MAX)
        return Record(Format("server cmd [{0}][{1}] {2}", number, row.Param1, lack.IsNone() ? Text("sent") : lack));

    // The lookup comes before the check for inputs, so an unknown name is reported as such even
    // when an input is lacking too.
    DebugCmdExecute::Command command = DebugCmdExecute::Find(row.CallIdOrName);
    if (!command)
        return DebugUtil::LogError("No Debug Function found, cmd({0}), function name = {1}", row.id, row.CallIdOrName);
    // This return guards the dereferences below: with lack empty, both optionals hold a value.
    if (!lack.IsNone()) return Record(Format("[{0}] {1}", row.CallIdOrName, lack));
    // The line is written only when RunLogged returns true, so a command that did not get through
    // is not recorded as called.
    if (RunLogged([&] { command(*first, *second); })) Record(Format("client method [{0}] called", row.CallIdOrName));
}

// Adds to the end of the console's text. The count goes up before it is written, so the first line
// is number 1.
void UIDebugPanelController::Record(const Text& line) {
    view.console->text = Format("{0}\n{1} {2}", *view.console->text, ++cmdCount, line);
}

// --- the camera ------------------------------------------------------------------------------------------------------

void UICameraDebugController::PrivateAwake() {
    // Bound before the camera is looked for, so that the window can be closed even without one.
    BindEvent("ButtonExit", &UICameraDebugController::Disappear);
    camera = CameraManager::MainCamera();
    if (!camera) return;
    // These four must be read before the camera is switched on below, or closing would restore the
    // changed state.
    wasActive = camera->node->IsActive();
    wasEnabled = camera->IsEnabled();
    position = camera->node->Position();
    rotation = camera->node->Rotation();
    camera->node->SetActive(true);
    camera->SetEnabled(true);

    // Moves are in units per second along the camera's own axes, turns in degrees per second: one
    // second on ButtonRight moves it by 1, one on ButtonRotateRight turns it by 100.
    BindLongPress("ButtonLeft", {-1, 0, 0});
    BindLongPress("ButtonRight", {1, 0, 0});
    BindLongPress("ButtonDown", {0, -1, 0});
    BindLongPress("ButtonUp", {0, 1, 0});
    BindLongPress("ButtonBack", {0, 0, -1});
    BindLongPress("ButtonForward", {0, 0, 1});
    BindLongPress("ButtonRotateLeft", {}, -100);
    BindLongPress("ButtonRotateRight", {}, 100);
}

// A target without a ButtonLongPress is passed over, and the others still work.
void UICameraDebugController::BindLongPress(TextView target, Vec3 unitsPerSecond, float degreesPerSecond) {
    Ref<ButtonLongPress> button = GetItem<ButtonLongPress>(target);
    if (!button) return;
    // The camera is tested at each call, because it may have gone since the window opened.
    button->onPress.Add(this, [this, unitsPerSecond, degreesPerSecond] {
        if (!camera) return;
        Node& eye = *camera->node;
        // Scaling by the frame's time keeps the speed the same at any frame rate: at 0.02 seconds
        // a step is 0.02 units or 2 degrees.
        float seconds = Engine::Current().clock.frameTime;
        // Turning the step by the camera's rotation makes forward the way it looks, not a fixed
        // direction of the world.
        eye.SetPosition(eye.Position() + eye.Rotation() * (unitsPerSecond * seconds));
        eye.SetRotation(eye.Rotation() * Quat::Euler({0, degreesPerSecond * seconds, 0}));
    });
}

// Without a camera nothing was saved in PrivateAwake, so there is nothing to put back.
void UICameraDebugController::OnCloseWindow(bool) {
    if (!camera) return;
    camera->node->SetPosition(position);
    camera->node->SetRotation(rotation);
    camera->node->SetActive(wasActive);
    camera->SetEnabled(wasEnabled);
}

// --- the texts -------------------------------------------------------------------------------------------------------

void LocalizeDebugController::PrivateAwake() {
    BindEvent("Button", &LocalizeDebugController::Disappear);
    // The table view asks by index, so the pairs are copied into a list, which also fixes their
    // order while the window is open.
    for (const auto& [key, text] : LocaleConfigManager::Instance().GetCurrenLocalFileDic())
        texts.push_back({key, text});
    Ref<TableView> table = GetItem("Scroll View")->Add<TableView>();
    // Height, kind and prefab of a cell all follow from ifUseSamll. They have to agree, or a
    // reused cell would be of the wrong size for its text.
    table->Init([this](Internal_TableView&) { return texts.size(); },
                [this](Internal_TableView&, int index) { return ifUseSamll(index) ? 50.0f : 150.0f; },
                [this](Internal_TableView& inner, int index) { return TransformOfIndex(inner, index); },
                [this](Ref<TableViewCell> cell, int index) {
                    cell->node->Get<LocalizeDebugCell>()->Init(texts[index].first, texts[index].second);
                },
                [this](Internal_TableView&, int index) { return Text(ifUseSamll(index) ? "CELL_SMALL" : "CELL_BIG"); });
    table->ReloadData(TableView::ReloadType::Start);
}

// True for a text without a line break: "Play" gets a cell 50 high, "Play\nnow" one of 150.
bool LocalizeDebugController::ifUseSamll(int index) const { return !Contains(texts[index].second, "\n"); }

// Takes a spare cell if the table has one, and otherwise builds one from the prefab. The text is
// not set here but by the callback that calls Init, so a reused cell gets its new text as well.
Ref<TableViewCell> LocalizeDebugController::TransformOfIndex(Internal_TableView& table, int index) const {
    if (Ref<TableViewCell> spare = table.DequeueReusabelCell(index)) return spare;
    Text path = Format("Prefabs/UI/Cooking/Debug/LocalizeCell{0}", ifUseSamll(index) ? "Small" : "Big");
    return CreateFromTemplate(path, node)->Add<LocalizeDebugCell>();
}

}  // namespace debug
