/*
 * One line of the side column, with a text, an optional press action and two buttons for folding.
 * A press arrives in two ways: a click on a child button comes through ReceiveMessage, a press on
 * the bare area through MouseProc. MouseProc leaves out places with a visible button, so that one
 * press does not run OnClick twice.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

public static partial class COffline2622InfoColumn
{
    /// <summary>One line of the column.</summary>
    public sealed class Box : CQ7UIBase
    {
        private const string ExtendId = "btn_extention", ReduceId = "btn_reduction";

        public Action? OnClick, OnExtend, OnReduce;
        public CQ7UIString? Text;

        /// <summary>The buttons that unfold and fold the column.</summary>
        public CQ7UIBase? Extend, Reduce;

        public override bool Load(FileReader? reader)
        {
            if (!base.Load(reader))
                return false;
            // The layouts name the text either "text" or "txt"; with neither, Text stays null and
            // Write sets only the tooltips.
            Text = COfflineUI.Find<CQ7UIString>(this, "text") ?? COfflineUI.Find<CQ7UIString>(this, "txt");
            Text?.SetStyle(UI_STR_TYPE_HALIGN, UISTYLE_STRING_ALIGNCENTER);
            Text?.SetStyle(UI_STR_TYPE_VALIGN, UISTYLE_STRING_ALIGNVCENTER);
            (Extend, Reduce) = (COfflineUI.Find(this, ExtendId), COfflineUI.Find(this, ReduceId));
            // Both start hidden, so a box shows no fold button until its owner makes one visible.
            Extend?.SetVisible(false);
            Reduce?.SetVisible(false);
            return true;
        }

        public void Write(string text, string tooltip = "")
        {
            Text?.SetLine(text);
            m_szToolTip = tooltip;
            foreach (var child in m_Children)
            {
                if (child != Extend && child != Reduce) // they have tips of their own
                    child.m_szToolTip = tooltip;
            }
        }

        public override bool OnKeyPress(int key) => key == DInput.DIK_ESCAPE ? CHudPos25.Escape25(this, key) : base.OnKeyPress(key);

        public override bool ReceiveMessage(CQ7UIBase sender, uint message)
        {
            // Clicks on the two fold buttons run their own actions; a click on another button
            // counts as a press on the box.
            if (message != UIMSG_BUTTON_CLICK)
                return false;
            (sender.HasId(ExtendId) ? OnExtend : sender.HasId(ReduceId) ? OnReduce : Press)?.Invoke();
            return true;
        }

        public override int MouseProc(int flags, _POINT current, _POINT previous)
        {
            var result = base.MouseProc(flags, current, previous);
            // Only a press that no child has taken counts as free.
            var isFreePress = (flags & UI_MOUSE_LBCLICK) != 0 && (result & UI_MOUSEPROC_DONESOMETHING) == 0;
            if (!isFreePress || OnClick == null || !IsShownAt(this, current) || HasButtonAt(current))
                return result;
            Press();
            // Marks the press as taken, so that the caller can tell it was used here.
            return result | UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION;
        }

        private void Press()
        {
            if (OnClick != null)
                this.Toggles(OnClick);
        }

        private bool HasButtonAt(_POINT point)
        {
            foreach (var child in m_Children)
            {
                // Hidden buttons do not count, so the box can be pressed where an unused fold
                // button lies.
                if (child is CQ7UIButton && IsShownAt(child, point))
                    return true;
            }
            return false;
        }
    }
}
