/*
 * Fills the notices about an area and passes the player's answer to whoever opened them. Opening a
 * window binds its view and buttons, and SetData then stores the callbacks and fills in the
 * contents, so it has to come second. The download notice polls its task each frame and shows
 * buttons to match, while the finished notice is filled once.
 */
#include "game/deco/notices/area_notices.h"

#include "engine/base/numbers.h"
#include "game/assets/resources_manager.h"
#include "game/ui/ui_manager.h"

namespace deco {

constexpr int AreaOnThePostcard = 101;

// The atlas names its pictures by id: area 102 is looked up as "area_102".
static Ref<Sprite> PictureOfFinishedArea(int areaId) {
    return ResourcesManager::Instance().GetSpriteVariant("AreaIconAtlas", Format("area_{0}", areaId));
}

// --- downloading -----------------------------------------------------------------------------------------------------

Ref<NoticeDownloadAreaController> NoticeDownloadAreaController::Open() {
    return UIManager::OpenWindow<NoticeDownloadAreaController>("UIWorld/NoticeDownloadArea");
}

void NoticeDownloadAreaController::PrivateAwake() {
    view.Bind(node);
    // A press only refreshes the view; the task itself is not touched here.
    BindEvent(view.download, &NoticeDownloadAreaController::RefreshProgress);
    BindEvent(view.confirm, &NoticeDownloadAreaController::OnClose);
    BindEvent(view.close, &NoticeDownloadAreaController::OnClose);
}

void NoticeDownloadAreaController::SetData(int area, Function<void()> closeCallBack, Function<void()> completeCallBack,
                                           bool hasCloseButton) {
    areaId = area;
    closed = std::move(closeCallBack);
    completed = std::move(completeCallBack);
    view.close.node->SetActive(hasCloseButton);
    RefreshProgress();
}

bool NoticeDownloadAreaController::IsFinished() const {
    // The task is looked up anew each time, so one that starts or vanishes while the window is
    // open is noticed.
    std::shared_ptr<GroupTask> task = FindAreaGroupTask(areaId);
    return task && task->Status == GroupTaskStatus::Finished;
}

void NoticeDownloadAreaController::RefreshProgress() {
    std::shared_ptr<GroupTask> task = FindAreaGroupTask(areaId);
    // Rounding to whole thousandths first lets integer arithmetic give one decimal: 0.4567 becomes
    // 457 and shows as "45.7%", and 0.9996 becomes 1000 and shows as "100.0%".
    int permille = task ? RoundToInt(task->DownloadProgress * 1000) : 0;
    view.progress->SetText(task ? Format("{0}.{1}%", permille / 10, permille % 10) : Text("0%"));
    // Shown while there is no task or it has not begun; it goes as soon as the status is anything
    // but None.
    view.download.node->SetActive(!task || task->Status == GroupTaskStatus::None);
    view.confirm.node->SetActive(IsFinished());
}

void NoticeDownloadAreaController::OnClose() {
    closed();
    // Asked at the moment of closing, so a download that ends while the notice is open still
    // counts, whichever button is pressed.
    if (IsFinished()) completed();
    Disappear();
}

// --- finished --------------------------------------------------------------------------------------------------------

Ref<NoticeOldAreaFinishedController> NoticeOldAreaFinishedController::Open() {
    return UIManager::OpenWindow<NoticeOldAreaFinishedController>("UIWorld/NoticeOldAreaFinished");
}

void NoticeOldAreaFinishedController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &NoticeOldAreaFinishedController::OnClose);
    BindEvent(view.confirm, &NoticeOldAreaFinishedController::OnClose);
}

void NoticeOldAreaFinishedController::SetData(const TableAreas& areaConfig, Function<void()> closeCallBack) {
    closed = std::move(closeCallBack);
    view.name->SetTerm(areaConfig.areaName);
    view.picture->sprite = PictureOfFinishedArea(areaConfig.id);
}

void NoticeOldAreaFinishedController::OnClose() {
    closed();
    CloseWindowWithinUIMgr(false);
}

void NoticeOldAreaFinishedShareController::SetData(int areaId, const Text& arenaName) {
    // The view is needed only for this one filling, so it is bound here and not kept.
    AreaPostcardView view;
    view.Bind(node);
    // The template already has the picture of this area, so its sprite stays as it is.
    if (areaId != AreaOnThePostcard) view.picture->sprite = PictureOfFinishedArea(areaId);
    view.name->SetText(arenaName);
}

}  // namespace deco
