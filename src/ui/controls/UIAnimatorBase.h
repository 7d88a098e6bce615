#pragma once

#include "core/runtime/KeshBehavior.h"

// Why an element appears or goes, which tells how fast.
enum class FadeMode { Interaction, PanelChange, Force };

// Shows and hides one element of a page.
class UIAnimatorBase : public KeshBehavior {
	COMPONENT(UIAnimatorBase, KeshBehavior)
public:
	enum class AutoShowMode {
		AutoShowWithPanel,
		ScriptControlled // neither shown by its page nor hidden at the start
	};
	using FadeMode = ::FadeMode;

	AutoShowMode autoShowMode = AutoShowMode::AutoShowWithPanel;

	virtual void OnActiveBlink() {}
	virtual void OnPanelShow(FadeMode) {}
	virtual void OnPanelHide(FadeMode) {}
	void SetShown(bool shown, FadeMode mode) { shown ? OnPanelShow(mode) : OnPanelHide(mode); }
};
