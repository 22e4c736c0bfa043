/*
 * Checks that a CQ7AnimControl list survives saving and loading, and when the host's answer
 * replaces the file's. EngineFiles supplies the file content, and the static HostAnimData delegate
 * plays the host.
 */
namespace Velquor.Tests.Core;

public class CQ7AnimControlTests
{
    [Fact]
    public void A_list_comes_back_from_its_file()
    {
        using var files = new EngineFiles();
        var source = new CQ7AnimControl();
        source.Add(new __AnimData { szName = "yürü", fFrmStart = 1, fFrmEnd = 2, fFrmPerSec = 3, iBlendFlags = 1, fFrmStrike1 = 12 });
        source.Add(new __AnimData { szName = "", fTimeBlend = 8 });

        var list = files.Reload(source);
        Assert.Equal(2, list.Count);
        Assert.Equal(("yürü", 2f, 1, 12f), (list.DataGet(0)!.szName, list.DataGet(0)!.fFrmEnd, list.DataGet(0)!.iBlendFlags, list.DataGet(0)!.fFrmStrike1));
        Assert.Equal(8, list.DataGet(1)!.fTimeBlend);
        // An index equal to the count and a negative one both give null instead of throwing.
        Assert.Null(list.DataGet(2));
        Assert.Null(list.DataGet(-1));
        files.Damage(source);
    }

    [Theory]
    [InlineData(true, "host")]
    [InlineData(false, "file")]
    public void The_host_may_answer_before_the_file_is_read_and_when_it_cannot_be(bool answersFirst, string name)
    {
        using var files = new EngineFiles();
        var source = new CQ7AnimControl();
        source.Add(new __AnimData { szName = "file" });
        // When answersFirst is false the early question gets null, so the file is read and its
        // entry wins.
        CQ7AnimControl.HostAnimData = (_, before) => before && !answersFirst ? null : [new __AnimData { szName = "host" }];
        try
        {
            var list = files.Reload(source);
            Assert.Equal(name, list.DataGet(0)!.szName);
            // With no content to read, the host's answer makes the load succeed in both cases.
            files.Content = null;
            Assert.True(list.LoadFromFile("A.q7anim"));
            Assert.Equal(("host", "a.q7anim"), (list.DataGet(0)!.szName, list.m_szFileName));
        }
        finally
        {
            CQ7AnimControl.HostAnimData = null;
        }
    }
}
