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

// Shows one row of a recycling list.
class RecyclingListCell : public Component {
 public:
  // Cells with the same identifier can replace each other. If this is empty, the name of the cell's template counts.
  const std::string& cellIdentifier() const { return _cellIdentifier; }
  int dataIndex() const { return _dataIndex; }
  int cellIndex() const { return _cellIndex; }  // goes on counting through the repetitions of a looping list

  // Called when the row's data have changed.
  virtual void RefreshCellView() {}
  void Fields(FieldVisitor& fields) override;

 private:
  friend class RecyclingList;
  std::string _cellIdentifier;
  int _dataIndex = -1;
  int _cellIndex = -1;
};

// Gives a recycling list its rows.
class RecyclingListDelegate {
 public:
  virtual ~RecyclingListDelegate() = default;
  virtual int GetNumberOfCells(RecyclingList& list) = 0;
  virtual float GetCellViewSize(RecyclingList& list, int dataIndex) = 0;
  // Returns a cell that shows a row's data. Take the cell from the list's own GetCellView.
  virtual Ref<RecyclingListCell> GetCellView(RecyclingList& list, int dataIndex, int cellIndex) = 0;
};

// How the list moves to another row.
struct ListTween {
  float seconds = 0.0f;                // 0 jumps at once
  std::function<float(float)> easing;  // turns the share of the time into the share of the way; linear when missing
};

struct ListJump {
  float viewOffset = 0.0f;  // where in the view the row ends up, from 0 to 1
  float cellOffset = 0.0f;  // which point of the row is placed at viewOffset, from 0 to 1
  bool useSpacing = true;   // half of the space before and after the row counts as a part of the row
  ListTween tween;
  Callback<> onTweenUpdate;
  Callback<> onComplete;
};

struct ListSnap {
  float velocityThreshold = 100.0f;  // the list snaps when it gets slower than this
  float watchOffset = 0.5f;          // which point of the view decides the row to snap to, from 0 to 1
  float jumpToOffset = 0.5f;         // where in the view the chosen row ends up, from 0 to 1
  float cellCenterOffset = 0.5f;     // which point of the row is placed at jumpToOffset
  bool useCellSpacing = true;
  ListTween tween{0.2f, nullptr};
};

// A list that may have thousands of rows but keeps cells only for those in view. A cell that leaves the view is filled
// again for another row. The list belongs on the object of a ScrollView, arranges the content of that view, and scrolls
// along one axis.
class RecyclingList : public Component, public virtual DragHandler, public virtual PointerClickHandler {
 public:
  Callback<RecyclingList&, float> scrollerScrolled;    // gets the new position
  Callback<RecyclingList&, int, int> scrollerSnapped;  // gets the cell's index and the index of its data
  Callback<RecyclingList&, bool> scrollerScrollingChanged;
  Callback<RecyclingList&, bool> scrollerTweeningChanged;

  // The source of the rows. Call ReloadData after setting this.
  const Ref<RecyclingListDelegate>& dataDelegate() const { return _delegate; }
  void dataDelegate(Ref<RecyclingListDelegate> delegate) { _delegate = delegate; }

  Ref<ScrollView> scrollView() const;
  float ScrollRectSize() const;  // length of the view along the list
  bool isHorizontal() const;
  int NumberOfCells() const { return _dataCount; }
  // True once the list has its rows and a size. Positions have no meaning before.
  bool hasValidLayout() const { return _hasValidLayout; }
  float spacing() const { return _spacing; }
  void spacing(float spacing);
  // Whether the rows repeat endlessly.
  bool loop() const { return _loop; }
  void loop(bool loops);

  // The distance from the start of the first row to the edge of the view.
  float scrollPosition() const;
  void scrollPosition(float position);
  float ScrollSize() const;  // the largest scroll position
  float LinearVelocity() const;
  void LinearVelocity(float unitsPerSecond);
  bool IsScrolling() const { return _isScrolling; }
  bool IsTweening() const { return _tween.isRunning; }

  // Reads the number of rows and their sizes again. `share` says where the list is scrolled to, from 0 at the start to
  // 1 at the end.
  void ReloadData(float share = 0.0f);
  void RefreshActiveCells();  // calls RefreshCellView on every cell in view
  void ClearAll();
  // For delegates: returns an unused cell, or a new copy of the template.
  Ref<RecyclingListCell> GetCellView(const Ref<RecyclingListCell>& cellTemplate);
  const std::vector<Ref<RecyclingListCell>>& activeCells() const { return _active; }
  Ref<RecyclingListCell> GetCellViewAtDataIndex(int dataIndex) const;  // missing when the row is out of view
  int GetCellViewIndexAtPosition(float position) const;
  float GetScrollPositionForDataIndex(int dataIndex) const;

  void JumpToDataIndex(int dataIndex, const ListJump& jump = {});

  // Lets the list stop with a row in a fixed place, after each drag or push.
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

  float RoundLength() const;  // length after which a looping list repeats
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
  std::vector<Ref<RecyclingListCell>> _active;  // in the order of their rows
  std::vector<Ref<RecyclingListCell>> _spare;
  std::vector<float> _starts;  // where each row starts, and where the last one ends
  int _dataCount = 0;
  float _spacing = 0.0f;
  float _reloadAt = -1.0f;  // `share` of a ReloadData that waits until the view has a size; else -1
  bool _loop = false;
  bool _snapping = false;
  bool _hasValidLayout = false;
  bool _isScrolling = false;
  bool _hasToSnap = false;  // the list has moved since it last snapped
  Tween _tween;
};

}  // namespace engine
