namespace Velquor.Tests.View;

/// <summary>A device with a touch screen, whose keyboard the real keys write into.</summary>
public class SoftKeyboardTests : InputTest
{
    private readonly List<CQ7UIEdit> _boxes = [];

    public SoftKeyboardTests()
    {
        Platform.Touch = MobileBoot.TouchPlatform = true;
        TouchInput.Init([], name => name == "VELQUOR_TOUCHLOG" ? "1" : null);
        for (var i = 0; i < 2; i++)
        {
            var box = new CQ7UIEdit { m_bVisible = true };
            box.Init(null);
            _boxes.Add(box);
        }
    }

    public override void Dispose()
    {
        CQ7UIBase.s_pFocusedEdit?.KillFocus();
        SoftKeyboard.Tick();
        Platform.Touch = false;
        base.Dispose();
    }
}
