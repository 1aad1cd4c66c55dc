/*
 * Builds a sheet from its template and turns each way of leaving it into one number. Open ties the
 * buttons and the back key to Close, which finishes the choice that callers await.
 */
#include "stand_ins/sheet.h"

#include "engine/assets/template.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input.h"

namespace stand_ins {

Ref<Sheet> Sheet::Open(const SheetContent& content) {
    Ref<Node> root = CreateFromTemplate(SheetView::TemplatePath, nullptr);
    root->SetName("StandIn");
    root->Get<Canvas>()->FitToScreen();
    Ref<Sheet> sheet = root->Add<Sheet>();
    sheet->view.Bind(root);
    sheet->view.icon->sprite = Assets::Current().Load<Sprite>(content.icon);
    sheet->view.title->text = content.title;
    sheet->SetText(content.text);
    bool hasWayOut = !content.wayOut.IsEmpty();
    if (hasWayOut) sheet->AddButton("stand_ins/way_out", content.wayOut, Left);
    // A sheet without a way out takes the back key too, but doesn't close by it.
    Input::Current().backTakers.Add(sheet.Get(), [sheet, hasWayOut] {
        if (hasWayOut) sheet->Close(Left);
    });
    for (int number = 0; number < content.choices.size(); ++number)
        sheet->AddButton("stand_ins/choice", content.choices[number], number);
    return sheet;
}

void Sheet::AddButton(TextView design, const Text& text, int number) {
    Ref<Node> button = CreateFromTemplate(design, view.choices);
    // The tour finds buttons by this name, as in "Choices/Skip".
    button->SetName(text);
    button->GetBelow<Label>()->text = text;
    button->Get<Button>()->clicked.Add(this, [this, number] { Close(number); });
}

void Sheet::Close(int chosen) {
    // Finished before the node is destroyed, since choice is a member of a component on that node.
    choice.Finish(chosen);
    node->Destroy();
}

}  // namespace stand_ins
