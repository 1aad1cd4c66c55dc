// A card of one restaurant. A tap opens its levels, says why it is closed, or downloads what it lacks.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "game/config/tables/global_tables.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/progress/models/restaurant_model.h"

namespace home {

// Null for a map that the table of restaurants lacks.
const TableCooking_Room* RestaurantRow(int mapId);

class QvRestaurantCellController : public Component, private RestaurantDownloadingListener {
    COMPONENT(QvRestaurantCellController)
public:
    // Null for the card that promises more.
    void Init(const TableCooking_Room* crConfig);
    void RefreshCell() { Init(row); }
    // What has been started of it goes on in the queue.
    void AbortDownload() { download.Stop(); }

    void Created() override;

private:
    struct CardView : View {
        VIEW(CardView, "Prefabs/UI/Cooking/Common/QvRestaurantCell")
        Bound<Button> button{this, ""};
        Bound<Node> info{this, "CellInfo"};
        Bound<Image> background{info, "bg"};
        Bound<Image> icon{info, "Icon"};
        Bound<LocalizeTextMeshUi> name{info, "Name"};
        Bound<Node> lock{this, "Unlock"};
        Bound<Node> comingSoon{this, "ComingSoon"};
        Bound<Node> download{this, "Download"};
        Bound<LocalizeTextMeshUi> percent{download, "Percent"};
        Bound<Slider> progress{download, "DownloadProgress"};
        Bound<Button> downloadButton{download, "DownloadBtn"};
    };

    bool IsLocked() const;
    void OnClickCard();
    void StartDownload();

    void Prepare2Download(bool) override;
    void OnDownloading(float rate) override;
    void OnDownloadVersionFileFailed() override { OnDownloadResFailed(); }
    void OnDownloadResFailed() override;
    void OnDownloadFinished() override;

    CardView view;
    const TableCooking_Room* row = nullptr;
    RunningRoutine download;
};

}  // namespace home
