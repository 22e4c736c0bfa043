using System.Globalization;

namespace Velquor.UI.Mobil;

// In English: "cell".
public sealed partial class MobilGenieYuva
{
    private sealed class Hucre
    {
        // What shows now: a slot, and what it holds.
        private (int Slot, uint Value)? _shown;

        public required RectNode Rt { get; init; }

        /// <summary>The slot while attacks show, and while healing skills do; 0 when it is the same.</summary>
        public required int A { get; init; }

        /// <inheritdoc cref="A"/>
        public required int B { get; init; }

        /// <summary>By how much the number on the cell is lower than the slot's; negative for a cell without one. In English: "difference".</summary>
        public required int Fark { get; init; }

        /// <summary>In English: "icon".</summary>
        public required GuiImage Simge { get; init; }

        /// <summary>In English: "plus" and "number".</summary>
        public GuiText? Arti { get; init; }

        /// <inheritdoc cref="Arti"/>
        public GuiText? No { get; init; }

        /// <summary>In English: "slot".</summary>
        public int Yuva => B != 0 && COffline2622Genie.MobilIyilesmeKaydi25 ? B : A;

        public void Refresh()
        {
            var now = (Yuva, COffline2622Genie.MobilYuvaDeger25(Yuva));
            if (_shown == now)
                return;
            _shown = now;
            Show(now.Yuva, now.Item2);
        }

        // Apart from the check above, which would make room in every frame for what the answer needs.
        private void Show(int slot, uint value)
        {
            if (Arti)
                Arti.Entity.Active = value == 0;
            if (No && Fark >= 0)
                No.Text = (slot - Fark).ToString(CultureInfo.InvariantCulture);
            Simge.Enabled = false;
            if (value == 0 || COffline2622Genie.MobilYuvaDoku25(slot) is not { Length: > 0 } texture)
                return;
            PortBridge.TexSprite(texture, sprite =>
            {
                if (_shown == (slot, value))
                    ItemPicture.Show(Simge, sprite, ItemPicture.IsOfItem(texture));
            });
        }
    }
}
