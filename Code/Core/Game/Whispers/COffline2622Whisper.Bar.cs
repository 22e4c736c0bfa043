/*
 * The bar swaps two pictures to show whether it is lit, passes its buttons on to m_pOwner and
 * follows its Place on each tick.
 */
namespace Velquor.Core;

public sealed partial class COffline2622Whisper
{
    /// <summary>Stands for a folded window, and lights up when a line comes.</summary>
    public sealed class COffline2622WhisperBar : COffline2622Window
    {
        public COffline2622Whisper? m_pOwner;

        internal WhisperPlace Place;

        public void Light(bool on)
        {
            Show("base_on", on);
            Show("base_normal", !on);
        }

        public override void Tick()
        {
            base.Tick();
            Place.Follow(this);
        }

        /// <summary>
        /// False without asking the base class: the bar takes no key.
        /// </summary>
        public override bool OnKeyPress(int key) => false;

        public override bool OnButton(string id, CQ7UIBase sender)
        {
            // Without an owner the base class decides; with one, an unknown id is reported as not
            // handled.
            if (m_pOwner == null)
                return base.OnButton(id, sender);
            if (id == "btn_open")
                m_pOwner.Unfold();
            else if (id == "btn_close")
                m_pOwner.Close();
            else if (id == "btn_block")
                m_pOwner.Block();
            else
                return false;
            return true;
        }
    }
}
