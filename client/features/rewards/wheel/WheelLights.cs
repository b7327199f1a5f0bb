namespace Kestrune.Client;

/// <summary>The bulbs of the lucky wheel: two rings that take turns, and two rows that run towards the number of turns.</summary>
public sealed class WheelLights : UIParts
{
    private const float RingSeconds = 0.5f, RowSeconds = 0.3f;

    public GameObject CircleLight1 = null!, CircleLight2 = null!;
    public GameObject[] NumLight1 = [], NumLight2 = [];

    private float _age;

    protected override void Update()
    {
        _age += Time.UnscaledDeltaTime;
        bool isFirstRing = (int)(_age / RingSeconds) % 2 == 0;
        CircleLight1.SetActive(isFirstRing);
        CircleLight2.SetActive(!isFirstRing);

        int lit = NumLight1.Length - 1 - (int)(_age / RowSeconds) % NumLight1.Length;
        for (int i = 0; i < NumLight1.Length; i++)
        {
            NumLight1[i].SetActive(i == lit);
            NumLight2[i].SetActive(i == lit);
        }
    }
}
