namespace Velquor.Core;

/// <summary>A window that sets how floaters look. Each change is saved at once.</summary>
public abstract class FloaterOptionWindow : COffline2622Window
{
    protected const int FastestSpeed = 30;

    private const int MoveStrip = 40;

    public override void Open()
    {
        COffline2622FloatingIcons.LoadOnce();
        Refresh();
        base.Open();
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (!Change(id))
            return base.OnButton(id, sender);
        COffline2622FloatingIcons.Save();
        Refresh();
        return true;
    }

    /// <summary>The window, made when it is first needed; null without its layout.</summary>
    protected static T? Made<T>(ref T? instance, string layout) where T : FloaterOptionWindow, new()
    {
        if (instance?.m_pParent != null)
            return instance;
        var window = new T();
        return instance = window.Create(layout, MoveStrip) ? window : null;
    }

    /// <summary>Takes the buttons <paramref name="name"/> + "up" and "down" of a number; false for any other id.</summary>
    protected static bool Step(string id, string name, ref int value, int least, int most, int step = 1)
    {
        if (id != name + "up" && id != name + "down")
            return false;
        value = Math.Clamp(value + (id == name + "up" ? step : -step), least, most);
        return true;
    }

    /// <summary>The same for a ratio, in tenths.</summary>
    protected static bool Step(string id, string name, ref float ratio)
    {
        var percent = COffline2622FloatingIcons.Percent(ratio);
        if (!Step(id, name, ref percent, 10, 100, 10))
            return false;
        ratio = percent / 100f;
        return true;
    }

    /// <summary>Changes the option of a button; false when it has none.</summary>
    protected abstract bool Change(string id);

    protected abstract void Refresh();

    protected void Check(string id, bool on) => Find<CQ7UIButton>(id)?.SetState(on ? Q7UIDef.UI_STATE_BUTTON_DOWN : Q7UIDef.UI_STATE_BUTTON_NORMAL);

    protected void Number(string id, int value) => Str(id)?.SetStringAsInt(value);
}
