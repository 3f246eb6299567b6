#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

class RecyclingList;
class ScrollView;

// One row, or card, of a recycling list.
class RecyclingListCell : public Component {
 public:
  // Which cells can stand in for each other. The name of its template when empty.
  const std::string& cellIdentifier() const { return _cellIdentifier; }
  int dataIndex() const { return _dataIndex; }
  int cellIndex() const { return _cellIndex; }  // counts on through the repetitions of a looping list

  // The data behind it changed.
  virtual void RefreshCellView() {}
  void Fields(FieldVisitor& fields) override;

 private:
  friend class RecyclingList;
  std::string _cellIdentifier;
  int _dataIndex = -1;
  int _cellIndex = -1;
};

// Where a recycling list gets its rows from.
class RecyclingListDelegate {
 public:
  virtual ~RecyclingListDelegate() = default;
  virtual int GetNumberOfCells(RecyclingList& list) = 0;
  virtual float GetCellViewSize(RecyclingList& list, int dataIndex) = 0;
  // A cell taken from the list's GetCellView and filled with the row's data.
  virtual Ref<RecyclingListCell> GetCellView(RecyclingList& list, int dataIndex, int cellIndex) = 0;
};

// How a jump gets there.
struct ListTween {
  float seconds = 0.0f;                // 0 is at once
  std::function<float(float)> easing;  // from 0 to 1; straight when missing
};

struct ListJump {
  float viewOffset = 0.0f;  // the place in the view that meets the cell, as a share of the view
  float cellOffset = 0.0f;  // the place in the cell that is met, as a share of the cell
  bool useSpacing = true;   // half of the room to the next cells counts as a part of it
  ListTween tween;
  Callback<> onTweenUpdate;
  Callback<> onComplete;
};

struct ListSnap {
  float velocityThreshold = 100.0f;  // it snaps when it gets slower than this
  float watchOffset = 0.5f;          // the place in the view whose cell is taken
  float jumpToOffset = 0.5f;         // the place in the view where that cell comes to rest
  float cellCenterOffset = 0.5f;     // the place in the cell that comes to rest there
  bool useCellSpacing = true;
  ListTween tween{0.2f, nullptr};
};

// A list of thousands of rows that has cells only for those in view, and fills them again as they come and go. Stands
// on the object of a ScrollView, whose content it arranges, along the one axis on which that scrolls.
class RecyclingList : public Component, public virtual DragHandler, public virtual PointerClickHandler {
 public:
  Callback<RecyclingList&, float> scrollerScrolled;    // the new position
  Callback<RecyclingList&, int, int> scrollerSnapped;  // the cell's index and its data's
  Callback<RecyclingList&, bool> scrollerScrollingChanged;
  Callback<RecyclingList&, bool> scrollerTweeningChanged;

  // Where its rows come from. Whoever sets it calls ReloadData.
  const Ref<RecyclingListDelegate>& dataDelegate() const { return _delegate; }
  void dataDelegate(Ref<RecyclingListDelegate> delegate) { _delegate = delegate; }

  Ref<ScrollView> scrollView() const;
  float ScrollRectSize() const;  // along the axis
  bool isHorizontal() const;
  int NumberOfCells() const { return _dataCount; }
  // It has rows and a size, so that positions mean something.
  bool hasValidLayout() const { return _hasValidLayout; }
  float spacing() const { return _spacing; }
  void spacing(float spacing);
  // The rows repeat without an end.
  bool loop() const { return _loop; }
  void loop(bool loops);

  // From the start of the first cell to the edge of the view.
  float scrollPosition() const;
  void scrollPosition(float position);
  float ScrollSize() const;  // the largest position
  float LinearVelocity() const;
  void LinearVelocity(float unitsPerSecond);
  bool IsScrolling() const { return _isScrolling; }
  bool IsTweening() const { return _tween.isRunning; }

  // Asks for the number of rows and their sizes anew, and shows them from a share of the whole on.
  void ReloadData(float share = 0.0f);
  void RefreshActiveCells();  // RefreshCellView of every cell in view
  void ClearAll();
  // For delegates: a cell that isn't in use, or a new copy of the template.
  Ref<RecyclingListCell> GetCellView(const Ref<RecyclingListCell>& cellTemplate);
  const std::vector<Ref<RecyclingListCell>>& activeCells() const { return _active; }
  Ref<RecyclingListCell> GetCellViewAtDataIndex(int dataIndex) const;  // missing when out of view
  int GetCellViewIndexAtPosition(float position) const;
  float GetScrollPositionForDataIndex(int dataIndex) const;

  void JumpToDataIndex(int dataIndex, const ListJump& jump = {});

  // Goes to the nearest cell when a drag or a push ends.
  ListSnap snap;
  bool snapping() const { return _snapping; }
  void snapping(bool snaps) { _snapping = snaps; }
  void Snap();

  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override {}
  void OnEndDrag(PointerEvent& event) override {}
  void OnPointerClick(PointerEvent& event) override {}

  void Fields(FieldVisitor& fields) override;

 protected:
  virtual void StopSnapTween();
  virtual void OnSnapTweenEnded();
  void OnWake() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;
  void OnRectChanged() override;

 private:
  struct Tween {
    bool isRunning = false;
    bool isSnap = false;
    float from = 0.0f, to = 0.0f;
    float elapsed = 0.0f;
    ListJump jump;
  };

  float RoundLength() const;  // until a looping list repeats
  float CellStart(int cellIndex) const;
  float CellSize(int dataIndex) const;
  void Place(float position);
  void KeepInMiddleRound();
  void ShowCells();
  void OnScrolled();
  void StepTween(float seconds);
  void EndTween();
  void SetScrolling(bool scrolling);

  Ref<RecyclingListDelegate> _delegate;
  Ref<ScrollView> _scrollView;
  std::vector<Ref<RecyclingListCell>> _active;  // in their order
  std::vector<Ref<RecyclingListCell>> _spare;
  std::vector<float> _starts;  // of each row, and the end of the last one
  int _dataCount = 0;
  float _spacing = 0.0f;
  float _reloadAt = -1.0f;  // a share, while the view has no size yet
  bool _loop = false;
  bool _snapping = false;
  bool _hasValidLayout = false;
  bool _isScrolling = false;
  bool _hasToSnap = false;  // it moved and hasn't snapped since
  Tween _tween;
};

}  // namespace engine
