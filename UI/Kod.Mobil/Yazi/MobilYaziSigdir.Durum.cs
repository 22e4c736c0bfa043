using System.Numerics;
using System.Runtime.CompilerServices;

namespace Velquor.UI.Mobil;

// What is known of each text, and whether it has to be fitted again.
public sealed partial class MobilYaziSigdir
{
    private static readonly ConditionalWeakTable<GuiText, Durum> s_Durum = [];
    private static readonly ConditionalWeakTable<GuiText, Permit> s_Izin = [];

    /// <summary>In English: "state".</summary>
    private sealed class Durum
    {
        /// <summary>The text is left alone until somebody hands it back. In English: "skip".</summary>
        public bool atla;

        /// <summary>Its design has still to be read. In English: "first".</summary>
        public bool ilk = true;

        public UiWindow? w;

        // The design: "original overflow", "original margins", "original alignment" and "original wrapping".
        public TextOverflow ozgunTasma;
        public Vector4 ozgunKenar;
        public TextAlign ownAlign;
        public bool ownWrap;

        // How the text was when it had been fitted: "text", "size of the box", "size", "wrap", "overflow", "automatic"; no text has it fitted again.
        // And the player's size of texts, on which the fitting depends too.
        public string? metin;
        public Vector2 boyut;
        public float boy, wish;
        public bool sar, oto;
        public TextOverflow tasma;

        /// <summary>In English: "decision".</summary>
        public string? karar;

        /// <summary>It was this class that had the finger scroll it. In English: "scrolls".</summary>
        public bool kayar;

        // When the marks above it were last looked for: "free: version" and "free: parent".
        public int serbestSurum = -1;
        public Entity? serbestUst;
    }

    /// <summary>What texts of the screens before the game may be.</summary>
    private sealed class Permit
    {
        /// <summary>0 for any size.</summary>
        public float Most;
    }

    // In English: "process".
    private static void Isle(GuiText text)
    {
        if (!s_Durum.TryGetValue(text, out var d))
        {
            var window = text.Entity.Up<UiWindow>();
            // It will be in a set soon, and is asked for again then.
            if (window is { Set: null })
                return;
            s_Durum.Add(text, d = new Durum { w = window, atla = Atla(text, window) });
        }
        if (d.kayar)
            Geri(text, d);
        if (d.atla || !d.w)
            return;
        if (!text.Running)
        {
            // It may have been hidden since it was laid out, and nothing tells when it shows again.
            if (text.Enabled)
                s_Bekleyen.Add(text);
            return;
        }

        if (d.serbestSurum != MobilYaziSerbest.s_Surum88 || d.serbestUst != text.Entity.Parent)
        {
            d.atla = text.Entity.Up<MobilYaziSerbest>() != null;
            (d.serbestSurum, d.serbestUst) = (MobilYaziSerbest.s_Surum88, text.Entity.Parent);
        }
        d.atla |= text.Entity.Get<MobilMetinKaydir>() != null;
        if (d.atla)
            return;

        if (text.Entity.Get<UiYaziIz>() == null)
            UiYaziStandardi.Apply(text, d.w);
        text.Align = Orta(text.Align);
        var size = text.Entity.Rect!.Rect.Size;
        if (IsSame(text, d, size))
            return;
        if (d.ilk)
        {
            d.ilk = false;
            d.ozgunTasma = text.Overflow;
            d.ozgunKenar = text.Margins;
            d.ownAlign = text.Align;
            d.ownWrap = text.Wrap;
        }
        Sigdir(text, d, size);
        d.kayar = d.atla = text.Entity.Get<MobilMetinKaydir>() != null;
        d.metin = text.Text;
        d.boyut = text.Entity.Rect!.Rect.Size;
        (d.boy, d.wish) = (text.Size, UiYaziStandardi.Carpan);
        d.sar = text.Wrap;
        d.tasma = text.Overflow;
        d.oto = text.AutoSize;
    }

    private static bool IsSame(GuiText text, Durum d, Vector2 size) =>
        d.metin != null && d.metin == text.Text && d.wish.Equals(UiYaziStandardi.Carpan) && Vector2.DistanceSquared(d.boyut, size) < 1e-10f && Num.Near(d.boy, text.Size) &&
        d.sar == text.Wrap && d.tasma == text.Overflow && d.oto == text.AutoSize;

    // Whether a text is none of the fitter's.
    private static bool Atla(GuiText text, UiWindow? window)
    {
        // The parts of the HUD have the sizes of their design, the chat's among them, which is a window like others.
        if (!window || !window.Set || window.Set.Set != UiSet.Mobil || window.Kind == WindowKind.Hud || window.Root is { family: "Hud" })
            return true;
        if (window.Root is { family: "Giris" } && !s_Izin.TryGetValue(text, out _))
            return true;
        return text.Entity.Up<GuiInput>() != null || text.Entity.Up<MobilYaziSerbest>() != null;
    }
}
