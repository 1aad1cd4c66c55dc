/*
 * Keeps the lobby's side columns in the order of a config table, and glides a column to an end
 * when one of its arrows is pressed. SideButtonsScrollView::Tick hands its content to
 * MainButtonSorter, which first sends misplaced buttons to the other column, then sorts what
 * stays, then lets ApplyDynamicRules set a few near the end. The sorter is one shared instance, so
 * the columns use the same cached table and the same working list. The arrows merely set a target
 * position; Tick does the moving.
 */
#include "game/second_game/lobby/side_buttons.h"

#include "engine/base/json.h"
#include "engine/scene/engine.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "game/core/debug_util.h"
#include "game/second_game/framework/res_tool.h"

namespace second_game {

// --- the order -------------------------------------------------------------------------------------------------------

const Map<Text, MainButtonControl>& MainButtonSorter::GetConfigMap() {
    // The map is made present before the file is read, so a missing or broken table is cached as
    // an empty one. The error is then logged once, not every frame, until ResetCache.
    if (!byName.IsNone()) return byName;
    byName.MakePresent();
    List<MainButtonControl> rows;
    Ref<TextAsset> file = ResTool::Load<TextAsset>("Config/Brenvik/Game/mainbuttoncontrol");
    if (!file || !ReadJson(file->content, rows, {.anyCase = true}) || rows.empty())
        DebugUtil::LogError("mainbuttoncontrol 配置为空，主界面按钮排序退回现状顺序。");
    // Add refuses a name it already holds, so of two rows for one button the first counts.
    for (const MainButtonControl& row : rows)
        if (!byName.Add(row.ButtonName, row))
            DebugUtil::LogWarning("mainbuttoncontrol 表中 buttonName 重复：{0}（id={1}），已忽略后一行。",
                                  row.ButtonName, row.Id);
    return byName;
}

void MainButtonSorter::ResetCache() {
    Instance().byName = {};
    Instance().warnedNames.clear();
}

void MainButtonSorter::Apply(Ref<Node> content, TextView place, Ref<Node> otherContent, void (*tailRules)(Buttons&)) {
    if (!content || content->ChildCount() == 0) return;
    if (otherContent) Instance().MoveToOtherPlace(content, place, otherContent);
    Instance().SortInPlace(content, tailRules);
}

void MainButtonSorter::MoveToOtherPlace(Ref<Node> content, TextView place, Ref<Node> otherContent) {
    TextView otherPlace = place == PlaceLeft ? PlaceRight : PlaceLeft;
    // Backwards, because SetParent takes the child out of this list and shifts those behind it.
    // The order of arrival doesn't matter: a moved button has a row, and the other column sorts by
    // it.
    for (int i = content->ChildCount() - 1; i >= 0; --i) {
        const MainButtonControl* row = GetConfigMap().Find(content->Child(i)->Name());
        if (row && row->ButtonPlace == otherPlace) content->Child(i)->SetParent(otherContent, Keep::Local);
    }
}

void MainButtonSorter::SortInPlace(Ref<Node> content, void (*tailRules)(Buttons&)) {
    const Map<Text, MainButtonControl>& rows = GetConfigMap();
    ordered.clear();
    for (int i = 0; i < content->ChildCount(); ++i) {
        const Text& name = ordered.emplace_back(content->Child(i))->Name();
        if (rows.empty() || rows.contains(name) || warnedNames.Contains(name)) continue;
        warnedNames.push_back(name);
        DebugUtil::LogWarning("mainbuttoncontrol 表中未配置该主界面按钮，已排到本侧末尾：{0}", name);
    }
    // False sorts before true, so buttons with a row come first, by Sort and then by Id. With C
    // (no row), A (Sort 20) and B (Sort 10) the result is B, A, C. With an empty table every key
    // is the sibling index, and the order stays.
    std::ranges::sort(ordered, {}, [&](Ref<Node> button) {
        const MainButtonControl* row = rows.Find(button->Name());
        return row ? std::tuple(false, row->Sort, row->Id) : std::tuple(true, button->SiblingIndex(), 0);
    });
    if (tailRules) tailRules(ordered);
    // Going from the front, the places before i are final when i is set. A column already in order
    // is not touched, which matters because this runs every frame.
    for (int i = 0; i < ordered.size(); ++i)
        if (content->Child(i) != ordered[i]) ordered[i]->SetSiblingIndex(i);
}

Ref<Node> MainButtonSorter::Find(const Buttons& buttons, TextView name) {
    for (Ref<Node> button : buttons)
        if (button->Name() == name) return button;
    return nullptr;
}

// The index counts in the list without the button, and its upper bound is the size after removal,
// which means last. A button that isn't in the list changes nothing.
void MainButtonSorter::SetIndex(Buttons& buttons, Ref<Node> button, int index) {
    if (buttons.Remove(button)) buttons.insert(buttons.begin() + Clamp(index, 0, buttons.size()), button);
}

// --- a column --------------------------------------------------------------------------------------------------------

void SideButtonsScrollView::ApplyDynamicRules(MainButtonSorter::Buttons& buttons) {
    // The order of the entries matters, as each move shifts the ones before. From SignIn, ADS,
    // Discount, a, b, c: SignIn goes to index 5, ADS to 4, then Discount to 4, which pushes
    // nothing but SignIn back. The end reads ADS, Discount, SignIn. In a list of one, 1 - 2 is
    // clamped to 0.
    constexpr std::pair<TextView, int> FromTheEnd[] = {{"ButtonSignIn", 1}, {"ButtonADS", 2}, {"ButtonDiscount", 2}};
    for (auto [name, distance] : FromTheEnd)
        MainButtonSorter::SetIndex(buttons, MainButtonSorter::Find(buttons, name), buttons.size() - distance);
}

void SideButtonsScrollView::OnCreate() {
    UIElement::OnCreate();
    scrollRect = BindItem<ScrollView>("Scroll View");
    if (!scrollRect) return DebugUtil::LogError("[Brenvik] 侧边按钮栏找不到 Scroll View");
    topButton = BindButtonEvent("Scroll View/Viewport/ArrowTip/Up", [this] { targetNormalizedPosition = 1; }, false);
    bottomButton =
        BindButtonEvent("Scroll View/Viewport/ArrowTip/Down", [this] { targetNormalizedPosition = 0; }, false);
    scrollRect->moved.Add(this, &SideButtonsScrollView::OnScrollValueChanged);
}

void SideButtonsScrollView::OnOpen(const UIData& data) {
    UIElement::OnOpen(data);
    if (!scrollRect) return;
    scrollRect->SetPosition(Axis::Vertical, 1);
    // Called by hand so that the arrows are right on opening, even if the view was at the top
    // already and has no move to report.
    OnScrollValueChanged(scrollRect->Position());
}

Ref<Node> SideButtonsScrollView::Content() const { return scrollRect ? scrollRect->content : nullptr; }

// Until this is called there is no other content, and the column is sorted without sending buttons
// across.
void SideButtonsScrollView::BindSideOrderContext(TextView ownPlace, Ref<Node> contentOfOther) {
    place = ownPlace;
    otherContent = contentOfOther;
}

// Position 1 is the top and 0 the bottom. When the buttons overflow, 1 shows Down alone, 0.5 both,
// and 0.02 Up alone.
void SideButtonsScrollView::OnScrollValueChanged(Vec2 position) {
    bool overflows = Content()->Height() > scrollRect->Viewport()->Height();
    if (topButton) topButton->node->SetActive(overflows && position.y <= 0.95f);
    if (bottomButton) bottomButton->node->SetActive(overflows && position.y >= 0.05f);
}

void SideButtonsScrollView::Tick() {
    constexpr float ChangePositionSpeed = 3, NearEnough = 0.01f;
    MainButtonSorter::Apply(Content(), place, otherContent, ApplyDynamicRules);
    if (!targetNormalizedPosition) return;
    float step = Engine::Current().clock.frameTime * ChangePositionSpeed;
    float position = scrollRect->Position(Axis::Vertical);
    // The clamp limits the speed and prevents overshooting. A frame of 0.02 s allows a step of
    // 0.06; with 0.04 left to go, it moves 0.04 and lands on the target.
    position += Clamp(*targetNormalizedPosition - position, -step, step);
    scrollRect->SetPosition(Axis::Vertical, position);
    // Dropping the target ends the glide; while it is set, each frame pulls the column back
    // towards it.
    if (std::abs(*targetNormalizedPosition - position) < NearEnough) targetNormalizedPosition.reset();
}

}  // namespace second_game
