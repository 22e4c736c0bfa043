namespace Velquor.UI.Mobil;

// The game's windows that make up the HUD.
public sealed partial class MobilRefHud
{
    private const float WidestMessage = 300, MessageCut = 60;

    private static readonly List<MobilRefAction> s_actions = [];

    private readonly Dictionary<string, UiWindow> _parts = new(StringComparer.Ordinal);

    /// <summary>A window has come into the set.</summary>
    public void Register(UiWindow? w)
    {
        if (!w || !w.Root)
            return;
        if (!_ready)
        {
            _pending.Add(w);
            return;
        }
        if (Gizli.Contains(w.Id.Value))
        {
            Show(GroupOf(w), false);
            w.Entity.Active = false;
            return;
        }
        if (!MobilRefYerlesim.IsRef(w))
            return;
        if (HudParcalari.Contains(w.Id.Value))
            Adopt(w);
        if (w.Id.Value == "re_information_box")
            Narrow(w.Rt("text_message"));
        Wire(w);
    }

    /// <summary>Whether a window belongs to the HUD.</summary>
    public bool IsHudPart(UiWindow? w)
    {
        if (!w)
            return false;
        if (w == _hud || w.Kind is WindowKind.Hud or WindowKind.Overlay)
            return true;
        var id = w.Id.Value;
        return HudParcalari.Contains(id) || Bildirimler.Contains(id) || w.Root is { family: "Hud" } && !HudDisi.Contains(id);
    }

    /// <summary>The first mark with a command, in the HUD's own window or in its parts.</summary>
    public MobilRefAction? HudAct(string act)
    {
        if (ActionIn(_hud, act) is { } own)
            return own;
        foreach (var (_, part) in _parts)
        {
            if (ActionIn(part, act) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>A node by its id, in the HUD's own window or in its parts.</summary>
    public Entity? HudNode(string id)
    {
        if (_hud && _hud.Node(id) is { } own)
            return own;
        foreach (var (_, part) in _parts)
        {
            if (part && part.Node(id) is { } found)
                return found;
        }
        return null;
    }

    // The game makes its windows anew at each entry.
    private void Adopt(UiWindow w)
    {
        if (_parts.TryGetValue(w.Id.Value, out var former) && former && former != w)
        {
            if (former.IsOpen)
                former.Close();
            former.Entity.Active = false;
        }
        _parts[w.Id.Value] = w;
        ForgetPart(w.Id.Value);
        Show(GroupOf(w), _inGame && !Katli(w.Id.Value));
    }

    // What was known of a part is not true of the one that takes its place.
    private void ForgetPart(string id)
    {
        _tabanUzaklik.Remove(id);
        _foldedOff.Remove(id);
        _ek85.Remove(id);
        _buyuk.Remove(id);
        _yuklenenAd = null;
        _sitAct = _autoAct = null;
        _durumArandi = false;
        switch (id)
        {
            case Strip:
                _barHidden = false;
                ShowStripSign();
                break;
            case QuestList: _questHidden = false; break;
            case PartyList: (_partyHidden, _partiImza) = (false, 0); break;
            case ChatBox: _sohbetSonH = -1; break;
            case InfoBox: (_bilgiSonH, _infoHome) = (-1, null); break;
            case SkillRing:
                _halkaOrj.Clear();
                _halkaKaymis = _genieOrtuSon = false;
                break;
        }
    }

    // Makes room for the buttons beside the lines.
    private static void Narrow(RectNode? text)
    {
        if (!text || text.Rect.Width <= WidestMessage)
            return;
        if (!text.AnchorMin.X.Equals(text.AnchorMax.X))
        {
            text.OffsetMax -= new System.Numerics.Vector2(MessageCut, 0);
            return;
        }
        text.Size -= new System.Numerics.Vector2(MessageCut, 0);
        if (text.Pivot.X is > 0.25f and < 0.75f)
            text.Pos -= new System.Numerics.Vector2(MessageCut / 2, 0);
    }

    private static MobilRefAction? ActionIn(UiWindow? w, string act)
    {
        if (!w)
            return null;
        w.Entity.All(s_actions, inactive: true);
        var found = s_actions.Find(action => action.act == act);
        s_actions.Clear();
        return found;
    }

    private static GuiGroup GroupOf(UiWindow w) => w.Entity.GetOrAdd<GuiGroup>();

    private static void Show(GuiGroup group, bool on)
    {
        group.Alpha = on ? 1 : 0;
        group.BlocksHits = group.Interactable = on;
    }
}
